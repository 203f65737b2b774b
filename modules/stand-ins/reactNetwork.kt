package com.facebook.react.modules.network

import okhttp3.OkHttpClient

fun interface OkHttpClientFactory {
  fun createNewNetworkModuleClient(): OkHttpClient
}

object OkHttpClientProvider {
  fun setOkHttpClientFactory(factory: OkHttpClientFactory?): Unit = TODO()
  fun createClientBuilder(): OkHttpClient.Builder = TODO()
}
