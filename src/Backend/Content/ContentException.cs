namespace Oravine.Backend.Content;

/// <summary>A fault in a document, told by file and member.</summary>
internal sealed class ContentException(string message) : Exception(message);
