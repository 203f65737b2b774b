package android.os

class Build {
  class VERSION {
    companion object {
      val SDK_INT: Int = TODO()
    }
  }

  class VERSION_CODES {
    companion object {
      val O: Int = TODO()
      val P: Int = TODO()
      val Q: Int = TODO()
    }
  }
}

class Looper {
  companion object {
    fun getMainLooper(): Looper = TODO()
  }
}

class Handler(looper: Looper)
