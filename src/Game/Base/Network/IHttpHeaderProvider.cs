namespace Oravine.Game.Base.Network;

/// <summary>Adds headers to every request to the backend. All that are bound are asked, before each attempt.</summary>
public interface IHttpHeaderProvider
{
    /// <summary>A header without a value is left out.</summary>
    IReadOnlyDictionary<string, string?>? GetHeadersForUri(Uri uri);
}
