package com.velmora.device

import android.app.Application
import android.content.Context
import com.facebook.react.modules.network.OkHttpClientProvider
import expo.modules.core.interfaces.ApplicationLifecycleListener
import expo.modules.core.interfaces.Package
import okhttp3.Dispatcher

/**
 * Sends up to 20 requests at the same time. React Native sends 5, and lets the others wait. So a page that asks for ten
 * things together would need a further round of answers on a phone, but not in a browser.
 *
 * React Native would also store the answers in files, which stay after signing out. This client has no such cache.
 */
class ParallelRequestsPackage : Package {
  override fun createApplicationLifecycleListeners(context: Context?): List<ApplicationLifecycleListener> =
    listOf(object : ApplicationLifecycleListener {
      override fun onCreate(application: Application?) {
        OkHttpClientProvider.setOkHttpClientFactory {
          val dispatcher = Dispatcher().apply { maxRequestsPerHost = 20 }
          OkHttpClientProvider.createClientBuilder().dispatcher(dispatcher).tellSentAgain().build()
        }
      }
    })
}
