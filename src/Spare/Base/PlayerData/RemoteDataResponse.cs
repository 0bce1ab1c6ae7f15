namespace Oravine.Game.Base.PlayerData;

public enum GetDocumentResponseStatus { DEFAULT = 0, NOTFOUND = 1, FOUND = 2, OTHER = 3 }

/// <summary>An answer to the question for a player's stored document.</summary>
public sealed class RemoteDataResponse
{
    public Dictionary<string, string>? mapField;
    public GetDocumentResponseStatus getDocumentResponseStatus;
    public string? userId;
    public string? facebookId;
    public string? appleId;
    public string errorMessage = "";

    public override string ToString() =>
        $"getDocumentResponseStatus : {getDocumentResponseStatus} userId : {userId} facebookId : {facebookId} appleId : {appleId}";
}
