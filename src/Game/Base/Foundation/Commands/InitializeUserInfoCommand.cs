using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Base.Foundation.Commands;

/// <summary>Finds out who plays: the ids are made at the first start and stay.</summary>
public sealed class InitializeUserInfoCommand(IWritableUserInfo userInfo) : ICommand
{
    private const string MainProduct = "OV";

    public Task ExecuteAsync()
    {
        userInfo.QiroId = GetQiroId();
        userInfo.CountryCode = SystemLanguageAndRegionProvider.RegionInfo.TwoLetterISORegionName;

        UserEnrichmentData.LoadData();
        if (string.IsNullOrEmpty(UserEnrichmentData.ClientDeviceId))
        {
            UserEnrichmentData.ClientDeviceId = AddPrefixToId(Guid.NewGuid().ToString());
            userInfo.IsFirstSessionAfterInstall = true;
        }

        userInfo.ClientDeviceId = UserEnrichmentData.ClientDeviceId;
        return Task.CompletedTask;
    }

    private static string GetQiroId()
    {
        var preferences = Preferences.Current;
        if (preferences.GetText(LoginConst.QiroIdKey) is { Length: > 0 } known)
            return known;

        var made = AddPrefixToId(PlatformApplication.DeviceUniqueIdentifier);
        preferences.Set(LoginConst.QiroIdKey, made);
        preferences.Flush();
        return made;
    }

    // Ids of the main product are bare; those of its sisters say whose they are.
    private static string AddPrefixToId(string id) =>
        GameConfiguration.AppName is "" or MainProduct ? id : $"{GameConfiguration.AppName.ToLowerInvariant()}_{id}";
}
