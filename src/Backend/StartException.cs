namespace Oravine.Backend;

/// <summary>The backend can't start, for a reason that its message tells in one line.</summary>
public sealed class StartException(string message, Exception? cause = null) : Exception(message, cause);
