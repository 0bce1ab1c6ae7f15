using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Home.Profile;

/// <summary>The name and the look of the player, as they are stored.</summary>
public sealed class LiveEventCredentialsDataModel : DataModel
{
    /// <summary>The player has chosen a name once.</summary>
    public bool entered;

    public string name = "";

    /// <summary>The numbered icon, for games that know no others.</summary>
    public int iconId;

    /// <summary>The numbered frame: 0 none, 1 pass, 2 premium; -1 while there never was one.</summary>
    public int frameIndex = -1;

    public PlayerCosmeticState? cosmetics = new();

    /// <summary>The address of the picture from the social network.</summary>
    public string? AvatarUrl;

    public bool ShouldUseSocialName = true;
    public bool ShouldUseSocialAvatar = true;

    /// <summary>The player wants the golden name, whenever it may be had.</summary>
    [RemoteDataIgnore]
    public bool useGoldenName = true;

    public LiveEventCredentialsDataModel()
    {
    }

    public LiveEventCredentialsDataModel(bool entered, string name, int iconId) => (this.entered, this.name, this.iconId) = (entered, name, iconId);

    [JsonIgnore]
    public string NickName => name;

    [JsonIgnore]
    public int FrameIndex => frameIndex;

    [JsonIgnore]
    public int ProfilePicture => iconId;

    [JsonIgnore]
    public string? AvatarIconId => cosmetics?.selectedAvatarIconId;

    [JsonIgnore]
    public string? AvatarFrameId => cosmetics?.selectedAvatarFrameId;

    [JsonIgnore]
    public string AvatarBadgeId => cosmetics?.selectedAvatarBadgeId ?? "";

    /// <summary>A sample player.</summary>
    public static LiveEventCredentialsDataModel GetDummy() => new(entered: true, "Wren", iconId: 0);
}

/// <summary>How the player appears to others: name, icon, frame and badge.</summary>
public sealed class LiveEventCredentialsData : CloudSavedData<LiveEventCredentialsDataModel, LiveEventCredentialsData>
{
    /// <summary>Saves made before there were cosmetics say nothing of them; what is owned here must not be lost to such a save.</summary>
    public override void SaveRemoteData(string dataString, JsonSerializerSettings jsonSerializerSettings)
    {
        var local = model.cosmetics ?? new();
        LegacyCosmetics.RecordFrameOwnership(local, model.frameIndex);
        var remote = (Json.Tree(dataString) as JObject)?.GetValue("cosmetics", StringComparison.OrdinalIgnoreCase) as JObject;
        base.SaveRemoteData(dataString, jsonSerializerSettings);
        model.name = PlayerName.Clean(model.name);
        model.cosmetics = remote == null || model.cosmetics == null ? local : Merge(model.cosmetics, local, remote);
        if (string.IsNullOrEmpty((string?)remote?.GetValue(nameof(PlayerCosmeticState.selectedAvatarIconId), StringComparison.OrdinalIgnoreCase)))
            LegacyCosmetics.UpdateIconSelection(model.cosmetics, model.iconId);
        LegacyCosmetics.RecordFrameOwnership(model.cosmetics, model.frameIndex);
        SaveData();
        SignalBus.Get<PlayerCosmeticsChangedSignal>().Invoke();
    }

    private static PlayerCosmeticState Merge(PlayerCosmeticState merged, PlayerCosmeticState local, JObject remote)
    {
        merged.selectedAvatarIconId ??= local.selectedAvatarIconId;
        if (!Knows(nameof(merged.ownedCosmeticIds)))
            merged.ownedCosmeticIds = local.ownedCosmeticIds;
        if (!Knows(nameof(merged.processedRewardIds)))
            merged.processedRewardIds = local.processedRewardIds;
        return merged;

        bool Knows(string name) => remote.GetValue(name, StringComparison.OrdinalIgnoreCase) != null;
    }
}
