package okhttp3

class Dispatcher {
  var maxRequestsPerHost: Int = TODO()
}

class OkHttpClient {
  class Builder {
    fun dispatcher(dispatcher: Dispatcher): Builder = TODO()
    fun build(): OkHttpClient = TODO()
  }
}
