package okhttp3

class Dispatcher {
  var maxRequestsPerHost: Int = TODO()
}

class Request {
  fun <T> tag(type: Class<out T>): T? = TODO()
  fun newBuilder(): Builder = TODO()

  class Builder {
    fun <T> tag(type: Class<in T>, tag: T?): Builder = TODO()
    fun build(): Request = TODO()
  }
}

class Response {
  fun newBuilder(): Builder = TODO()

  class Builder {
    fun header(name: String, value: String): Builder = TODO()
    fun build(): Response = TODO()
  }
}

fun interface Interceptor {
  fun intercept(chain: Chain): Response

  interface Chain {
    fun request(): Request
    fun proceed(request: Request): Response
  }
}

class OkHttpClient {
  class Builder {
    fun dispatcher(dispatcher: Dispatcher): Builder = TODO()
    fun addInterceptor(interceptor: Interceptor): Builder = TODO()
    fun addNetworkInterceptor(interceptor: Interceptor): Builder = TODO()
    fun build(): OkHttpClient = TODO()
  }
}
