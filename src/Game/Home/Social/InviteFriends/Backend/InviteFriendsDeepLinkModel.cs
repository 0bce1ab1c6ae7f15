using Newtonsoft.Json;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Home.Social.InviteFriends.Backend;

/// <summary>The token of the invitation that opened the game. Its member's name is stored.</summary>
public sealed class InviteFriendsDeepLinkLocalModelData
{
    public string? DeepLinkSub1Result;
}

/// <summary>Keeps that token in the preferences until the backend has answered it.</summary>
public sealed class InviteFriendsDeepLinkModel
{
    private const string Key = nameof(InviteFriendsDeepLinkLocalModelData);

    private readonly ILogger _logger;
    private InviteFriendsDeepLinkLocalModelData? _data;

    public InviteFriendsDeepLinkModel(ILogger logger)
    {
        _logger = logger;
        Load();
    }

    /// <summary>Reads what is stored, once.</summary>
    public void Load()
    {
        if (_data != null)
            return;
        try
        {
            _data = JsonConvert.DeserializeObject<InviteFriendsDeepLinkLocalModelData>(Preferences.Current.GetText(Key));
        }
        catch (JsonException e)
        {
            _logger.Error(
                $"An error occured while deserializing {Key}. Deep linking will not work properly. The general gameplay flow should not be affected. Error: {e}",
                InviteFriendsConst.InviteFriendsErrorTag);
        }

        _data ??= new();
    }

    public void Save() => Preferences.Current.Set(Key, JsonConvert.SerializeObject(_data));

    public string? GetDeepLinkSub1Result() => _data!.DeepLinkSub1Result;

    public void SetDeepLinkSub1Result(string token)
    {
        _data!.DeepLinkSub1Result = token;
        Save();
    }

    public void ResetDeepLinkSub1Result() => SetDeepLinkSub1Result("");
}
