package com.velmora.device

import java.util.concurrent.atomic.AtomicInteger
import okhttp3.OkHttpClient

/**
 * When a connection ends before the answer, OkHttp sends the request again by itself. The backend may refuse the second one
 * just because the first still runs. So a header tells the app that a refusal says nothing about the first.
 */
fun OkHttpClient.Builder.tellSentAgain(): OkHttpClient.Builder =
  addInterceptor { chain ->
    val sent = AtomicInteger()
    val response = chain.proceed(chain.request().newBuilder().tag(AtomicInteger::class.java, sent).build())
    if (sent.get() > 1) response.newBuilder().header("x-sent-again", "1").build() else response
  }.addNetworkInterceptor { chain ->
    // runs each time that the request is sent
    chain.request().tag(AtomicInteger::class.java)?.incrementAndGet()
    chain.proceed(chain.request())
  }
