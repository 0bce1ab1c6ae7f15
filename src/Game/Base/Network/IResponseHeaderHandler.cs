namespace Oravine.Game.Base.Network;

/// <summary>Gets the headers of every answer of the backend, on any thread. Names are found in any case.</summary>
public interface IResponseHeaderHandler
{
    void ProcessHeaders(IReadOnlyDictionary<string, string> headers);
}
