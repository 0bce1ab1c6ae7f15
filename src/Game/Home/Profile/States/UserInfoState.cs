/*
 * Maps three data models to the userInfo record and back, and merges a guest's record into an
 * account's. Serializing copies the models into a new record, and deserializing writes a record
 * over them. Raise joins purchases and owned cosmetics, but hands over name and looks only to an
 * account without a name. Frames and icons exist both as numbers and as ids, and SetCosmetics
 * brings the two into line.
 */
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Lobby;

namespace Oravine.Game.Home.Profile.States;

/// <summary>Carries what belongs to the account: settings, sessions and the public profile.</summary>
public sealed class UserInfoState(ILogger logger)
    : StateServiceBase<UserInfoStateData>(logger, typeof(PlayerModel), typeof(WelcomeBackDataModel), typeof(LiveEventCredentialsDataModel))
{
    /// <summary>
    /// Frame numbers 0 to 2 are kept, and from 3 on SetCosmetics falls back to 0.
    /// </summary>
    private const int NumberedFrames = 3;

    public override string Domain => "userInfo";

    public override bool IsMigratedFromLegacy => true;

    protected override UserInfoStateData SerializeInternal(IDataModelProvider provider)
    {
        var player = provider.Get<PlayerModel>();
        var credentials = provider.Get<LiveEventCredentialsDataModel>();
        // Without cosmetics the ids of icon and frame and both lists stay null, which SetCosmetics
        // reads as not given. The badge becomes an empty text instead, which replaces the selected
        // one on reading.
        var cosmetics = credentials.cosmetics;
        // The frame number goes out twice, as FrameIndex and as AutomaticAvatarFrameIndex, and
        // reading prefers the second. The lists are copied, so later changes to the models do not
        // reach the record.
        return new()
        {
            NoAdsPurchased = player.noAdsPurchased,
            IsMusicOn = player.isMusicOn,
            IsSoundOn = player.IsSoundOn,
            SessionCount = player.SessionCount,
            LastSession = StateTimeUtility.ToUnixTimeMillisecondsSafe(player.lastSession),
            FirstSession = StateTimeUtility.ToUnixTimeMillisecondsSafe(player.firstSession),
            LastLocalSessionDateTime = StateTimeUtility.ToUnixTimeMillisecondsSafe(provider.Get<WelcomeBackDataModel>().lastLocalSessionDateTime),
            NickName = credentials.name,
            ProfilePicture = credentials.iconId,
            FrameIndex = credentials.frameIndex,
            CurrentSession = StateTimeUtility.ToUnixTimeMillisecondsSafe(player.currentSession),
            IsUserStartWithNewCoinsEconomy = player.isUserStartWithNewCoinsEconomy,
            CoinMigrationStatus = player.coinMigrationStatus,
            AppVersion = player.Version,
            Phase2Synced = player.Phase2Synced,
            ccpaToggleDisabled = player.ccpaToggleDisabled,
            AvatarUrl = credentials.AvatarUrl,
            ShouldUseSocialName = credentials.ShouldUseSocialName,
            ShouldUseSocialAvatar = credentials.ShouldUseSocialAvatar,
            AutomaticAvatarFrameIndex = credentials.frameIndex,
            OwnedAvatarFrameIds = [],
            AvatarBadgeId = cosmetics?.selectedAvatarBadgeId ?? "",
            AvatarIconId = cosmetics?.selectedAvatarIconId,
            AvatarFrameId = cosmetics?.selectedAvatarFrameId,
            OwnedCosmeticIds = cosmetics?.ownedCosmeticIds?.ToArray(),
            ProcessedCosmeticRewardIds = cosmetics?.processedRewardIds?.ToArray(),
        };
    }

    protected override void Deserialize(UserInfoStateData record, IDataModelProvider provider)
    {
        SetPlayer(provider.Get<PlayerModel>(), record);
        // This moment is read back as UTC, while SetPlayer turns the session times into local
        // time. Comparisons have to keep the two apart.
        provider.Get<WelcomeBackDataModel>().lastLocalSessionDateTime = StateTimeUtility.ToUtcTime(record.LastLocalSessionDateTime);

        var credentials = provider.Get<LiveEventCredentialsDataModel>();
        credentials.name = PlayerName.Clean(record.NickName);
        credentials.iconId = record.ProfilePicture;
        // Derived from the cleaned name and not stored in the record: a name of which Clean leaves
        // nothing counts as not entered, even if there is a picture.
        credentials.entered = credentials.name.Length > 0;
        credentials.AvatarUrl = record.AvatarUrl;
        credentials.ShouldUseSocialName = record.ShouldUseSocialName;
        credentials.ShouldUseSocialAvatar = record.ShouldUseSocialAvatar;
        SetCosmetics(credentials, record);
    }

    /// <summary>
    /// Changes the account's record in place and only reads the guest's.
    /// </summary>
    protected override void Raise(UserInfoStateData account, UserInfoStateData guest)
    {
        // A purchase on either side counts: false for the account and true for the guest gives
        // true.
        account.NoAdsPurchased |= guest.NoAdsPurchased;
        account.OwnedCosmeticIds = Union(account.OwnedCosmeticIds, guest.OwnedCosmeticIds);
        account.ProcessedCosmeticRewardIds = Union(account.ProcessedCosmeticRewardIds, guest.ProcessedCosmeticRewardIds);
        // Name and looks move as one set. An account with a name keeps its own picture, frame and
        // badge even where these are empty, so the two players' looks are not mixed.
        if (!string.IsNullOrEmpty(account.NickName))
            return;

        // Nobody has chosen a name and a face for the account yet.
        (account.NickName, account.AvatarUrl) = (guest.NickName, guest.AvatarUrl);
        (account.ShouldUseSocialName, account.ShouldUseSocialAvatar) = (guest.ShouldUseSocialName, guest.ShouldUseSocialAvatar);
        (account.ProfilePicture, account.FrameIndex, account.AutomaticAvatarFrameIndex) = (guest.ProfilePicture, guest.FrameIndex, guest.AutomaticAvatarFrameIndex);
        (account.AvatarIconId, account.AvatarFrameId, account.AvatarBadgeId) = (guest.AvatarIconId, guest.AvatarFrameId, guest.AvatarBadgeId);
    }

    /// <summary>
    /// Null means that a record has no list, so the guest's is then taken as it is, null included.
    /// Otherwise duplicates fall away: a, b and b, c give a, b, c.
    /// </summary>
    private static string[]? Union(string[]? account, string[]? guest) => account == null ? guest : [.. account.Union(guest ?? [])];

    private static void SetPlayer(PlayerModel player, UserInfoStateData record)
    {
        player.noAdsPurchased = record.NoAdsPurchased;
        player.isMusicOn = record.IsMusicOn;
        player.IsSoundOn = record.IsSoundOn;
        player.SessionCount = record.SessionCount;
        player.lastSession = StateTimeUtility.ToLocalTime(record.LastSession);
        player.firstSession = StateTimeUtility.ToLocalTime(record.FirstSession);
        player.currentSession = StateTimeUtility.ToLocalTime(record.CurrentSession);
        player.isUserStartWithNewCoinsEconomy = record.IsUserStartWithNewCoinsEconomy;
        player.coinMigrationStatus = record.CoinMigrationStatus;
        // A record without a version leaves the model's own in place. The other fields here are
        // overwritten in any case, also by a default value.
        player.Version = record.AppVersion ?? player.Version;
        player.Phase2Synced = record.Phase2Synced;
        player.ccpaToggleDisabled = record.ccpaToggleDisabled;
    }

    // The order matters: what is owned, then the numbered frame, then what is selected by id.
    private static void SetCosmetics(LiveEventCredentialsDataModel credentials, UserInfoStateData record)
    {
        var cosmetics = credentials.cosmetics ??= new();
        // A list in the record replaces the owned ids altogether, even if it is empty. Without one
        // the model's ids stay, and the frame number from before this record is passed on for its
        // ownership.
        if (record.OwnedCosmeticIds != null)
            cosmetics.ownedCosmeticIds = [.. record.OwnedCosmeticIds];
        else
            LegacyCosmetics.RecordFrameOwnership(cosmetics, credentials.frameIndex);
        if (record.ProcessedCosmeticRewardIds != null)
            cosmetics.processedRewardIds = [.. record.ProcessedCosmeticRewardIds];

        // With 2 in AutomaticAvatarFrameIndex and 1 in FrameIndex the result is 2; with null and 1
        // it is 1; with 5 it becomes 0.
        var frameIndex = record.AutomaticAvatarFrameIndex ?? record.FrameIndex;
        if (frameIndex >= NumberedFrames)
            frameIndex = 0;
        // Has to follow the replacement of the owned ids above, which would otherwise discard what
        // is recorded here.
        LegacyCosmetics.RecordFrameOwnership(cosmetics, frameIndex);
        // Compares with the model's old number, so that number may be overwritten only afterwards.
        // When it has not changed, the selection is left alone and a frame chosen by id survives.
        if (frameIndex != credentials.frameIndex)
            LegacyCosmetics.UpdateFrameSelection(cosmetics, frameIndex);
        credentials.frameIndex = frameIndex;

        // Ids in the record overrule what the frame number has just selected. Null keeps the
        // present selection, while an empty text is taken over.
        cosmetics.selectedAvatarIconId = record.AvatarIconId ?? cosmetics.selectedAvatarIconId;
        cosmetics.selectedAvatarFrameId = record.AvatarFrameId ?? cosmetics.selectedAvatarFrameId;
        cosmetics.selectedAvatarBadgeId = record.AvatarBadgeId ?? cosmetics.selectedAvatarBadgeId;
        // Without an icon id the numbered icon decides. An empty id counts as missing here,
        // although the line for the icon above has copied it.
        if (string.IsNullOrEmpty(record.AvatarIconId))
            LegacyCosmetics.UpdateIconSelection(cosmetics, record.ProfilePicture);
    }
}

[RootInstaller]
public sealed class UserInfoStateInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<UserInfoState>().AsInterfaces();
}
