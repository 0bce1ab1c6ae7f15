/*
 * Keeps the latest data of each invitation event, merges it into common data and derives from that
 * the progress still to be shown. The events push data in through OnDataUpdated and
 * EndSingleEvent, and each push rebuilds the merge, provided that the permanent event is present.
 * A change in the device's record recalculates only the progress, from the merge already held.
 * Pop-ups and other callers then read the two cached results, and get null or false from most
 * queries while there is no merge.
 */
using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Network;
using Oravine.Game.Home.Social.InviteFriends.Backend;
using Oravine.Game.Home.Social.InviteFriends.Data;
using Oravine.Game.Home.Social.InviteFriends.LiveOps;
using Oravine.Game.Home.Social.InviteFriends.Popup;
using Oravine.Game.Interface.Tutorials;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Home.Social.InviteFriends;

/// <summary>
/// The one place that knows the present state of the invitations: it merges both events, and takes what this device has
/// shown already off the backend's progress.
/// </summary>
public sealed class InviteFriendsController(
    IConfigDefaultsService configDefaultsService,
    IReadOnlyPlayerProgress playerProgress,
    ILiveOpModelProvider<InviteFriendsLocalModel> localDataProvider,
    TutorialsDataModel tutorialsDataModel,
    InviteFriendsGoalLevelProvider goalLevelProvider,
    IInviteFriendsAssetService assetService,
    ILogger logger,
    IMetricsReporter metricsReporter) : IListener, IInviteFriendsController, IInviteFriendsService, IInviteeService
{
    internal const string MetricName = "client_invite_friends";

    /// <summary>
    /// Holds one entry per event type, so newer data of a type replaces the older. The permanent
    /// type must be present for a merge to exist.
    /// </summary>
    private readonly Dictionary<string, IInviteFriendsData> _dataByEventType = [];
    /// <summary>
    /// Null means that the feature is unavailable; IsFeatureAvailable and the pop-up queries depend
    /// on that.
    /// </summary>
    private InviteFriendsCommonData? _commonData;
    /// <summary>
    /// Derived from the common data and the device's record, so it has to be recalculated whenever
    /// either of them changes.
    /// </summary>
    private InviteFriendsAuthoritativeData? _authoritativeData;
    private bool _isTemporaryCacheDataCleared;
    /// <summary>
    /// Set when state arrives from elsewhere and used up by the next successful rebuild, since the
    /// record can only be deleted once the permanent event's id is known.
    /// </summary>
    private bool _isRecordOutdated;

    /// <summary>
    /// Progress counts from zero here: a Progress of 9 is level 10 and passes an unlock level of
    /// 10.
    /// </summary>
    private int CurrentLevel => playerProgress.Progress + 1;

    private InviteFriendsMergedInfo? Info => _commonData?.InviteFriendsMergedInfo;

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<OnPostLoginUserIdChanged>(), ClearLocalCache)
        .On<StateFromElsewhereSignal>(() => _isRecordOutdated = true)
        .On(SignalBus.Get<OnInviteFriendsStateDataChanged>(), OnAnyStateDataChanged);

    public void OnDataUpdated(IInviteFriendsData data, LiveOpEventState state)
    {
        if (!IsFeatureFlagActive())
            return;
        _dataByEventType[data.EventType] = data;
        RebuildCommonData();
    }

    /// <summary>
    /// Drops the merge first, then builds it again from what is left. When the bonus ends, the
    /// permanent event alone makes the new merge; when the permanent event ends, a remaining bonus
    /// can't make one and the feature stays unavailable.
    /// </summary>
    public void EndSingleEvent(IInviteFriendsData data)
    {
        if (!IsFeatureFlagActive())
            return;
        _commonData = null;
        if (_dataByEventType.Remove(data.EventType) && _dataByEventType.Count > 0)
            RebuildCommonData();
    }

    /// <summary>
    /// Needs both cached results. The mission put forward is the first open one while a friend is
    /// unclaimed, otherwise the last one. Start and end dates are passed on only with a bonus, so
    /// the permanent event shows no period.
    /// </summary>
    public InviteFriendsMainPopupData? CreatePopupData(RequestFrom requestFrom, string? impressionSource)
    {
        if (_commonData is not { } common || _authoritativeData is not { } progress)
            return null;
        var hasBonus = !string.IsNullOrEmpty(common.LiveOpEventId);
        return new(
            progress.Points, progress.PendingPoints, progress.PendingInvitees, progress.FbConnections, progress.Missions,
            IsThereUnclaimedFriend() ? progress.Missions.FirstOrDefault() : progress.Missions.LastOrDefault(),
            common.InviteFriendsMergedInfo.FbConfig?.Rewards, common.InviteFriendsMergedInfo.InviteUrl, requestFrom, impressionSource, common.PermanentEventId,
            hasBonus ? common.StartDate : null, hasBonus ? common.EndDate : null, GetAnalyticsEventId(), common.InviteeGoalLevel);
    }

    /// <summary>
    /// Prefers the bonus event's pop-up and falls back to the permanent one while the bonus assets
    /// aren't on the device. The fallback is reported as a metric, whereas a missing permanent
    /// pop-up is logged as an error and gives false.
    /// </summary>
    public bool TryGetMainPopupAsset([NotNullWhen(true)] out IAsset? asset)
    {
        if (_commonData is { LiveOpEventId: { Length: > 0 } bonusId } common)
        {
            if (assetService.TryGetMainPopupAsset(bonusId, out asset))
                return true;
            metricsReporter.Send(MetricName, [new("action", "no_asset"), new("reason", common.Theme?.ClientAssets?.FirstOrDefault()?.Url)]);
        }

        asset = null;
        if (_commonData is not { PermanentEventId: { Length: > 0 } permanentId })
            logger.Error("Invite Friends Permanent LiveOp Event ID is null!", InviteFriendsConst.InviteFriendsErrorTag);
        else if (!assetService.TryGetMainPopupAsset(permanentId, out asset))
            logger.Error($"Permanent main popup is not ready! - [{permanentId}]", InviteFriendsConst.InviteFriendsErrorTag);
        return asset != null;
    }

    public bool TryGetWelcomeChallengePopupAsset([NotNullWhen(true)] out IAsset? asset) => assetService.TryGetWelcomeChallengePopupAsset(out asset);

    public bool IsFeatureFlagActive() => configDefaultsService.GetToggle("invite_friends_general", false);

    public bool IsFacebookToggleActive() => configDefaultsService.GetToggle("invite_friends_extra_fb_reward", false);

    public bool IsFeatureAvailable() => IsFeatureFlagActive() && _commonData != null;

    public bool TryGetInviteFriendsData([NotNullWhen(true)] out InviteFriendsCommonData? data) => (data = _commonData) != null;

    public bool TryGetCurrentProgress(out int points)
    {
        points = Info?.Progress?.Points ?? 0;
        return Info?.Progress != null;
    }

    /// <summary>
    /// The stored mark keeps the feature open for a player who has met it, even if the unlock level
    /// is later above the player's level.
    /// </summary>
    public bool IsUnlockLevelPassed() => CurrentLevel >= GetUnlockLevel() || HasMark(InviteFriendsConst.UnlockedMark);

    /// <summary>
    /// Without merged data the level is out of reach, so only the mark can count as unlocked.
    /// </summary>
    public int GetUnlockLevel() => Info?.UnlockLevel ?? int.MaxValue;

    /// <summary>
    /// Pending friends or points count only while a mission is still open; with no missions left
    /// the answer is false.
    /// </summary>
    public bool IsThereUnclaimedFriend() =>
        _authoritativeData is { Missions.Count: > 0 } progress && (progress.PendingInvitees.Count > 0 || progress.PendingPoints >= 1);

    public bool IsThereUnclaimedFacebookFriend() => IsFacebookToggleActive() && _authoritativeData is { FbConnections.Count: > 0 };

    public string? GetAnalyticsEventId() => _commonData switch
    {
        null => null,
        { LiveOpEventId: { Length: > 0 } id } => id,
        _ => "permanent",
    };

    public int GetPriority() => _commonData?.Priority ?? InviteFriendsConst.DefaultPriority;

    public bool TryGetInviteeChallengeViewData([NotNullWhen(true)] out InviteFriendsWelcomeChallengeViewData? viewData)
    {
        viewData = null;
        if (!IsFeatureAvailable() || Info?.InviteeChallenge is not { Rewards: { } rewards } challenge || _authoritativeData is not { ChallengeRewardClaimed: false })
            return false;

        // With a ShowLevel of 5 and a ChallengeLevel of 20, a player at level 12 gets the data
        // only until the welcome mark is set. From level 20 on the mark no longer matters, and the
        // data is given until the reward is claimed.
        var isMet = CurrentLevel >= challenge.ChallengeLevel;
        if (isMet || (CurrentLevel >= challenge.ShowLevel && !HasMark(InviteFriendsConst.WelcomedMark)))
            viewData = new(rewards, challenge.ChallengeLevel, isMet, _commonData!.PermanentEventId);
        return viewData != null;
    }

    private bool HasMark(string mark) => tutorialsDataModel.GetMetaData(InviteFriendsConst.InviteFriendsTutorialId, mark, false);

    /// <summary>
    /// The order matters: an outdated record is deleted before the progress is calculated from it,
    /// and the goal level and progress are set before the signal, so that its listeners read values
    /// belonging to the new merge.
    /// </summary>
    private void RebuildCommonData()
    {
        if (!_dataByEventType.ContainsKey(InviteFriendsConst.PermanentInviteFriendsEventType))
        {
            _commonData = null;
            return;
        }

        var common = _commonData = new(_dataByEventType);
        // What this device has paid went with the state that was replaced.
        if (_isRecordOutdated)
            ClearLocalCache();
        _isRecordOutdated = false;
        if (common.InviteFriendsMergedInfo.GoalLevel is { } goalLevel)
            goalLevelProvider.SetGoalLevel(goalLevel);
        OnAnyStateDataChanged();
        SignalBus.Get<InviteFriendsCommonDataUpdatedSignal>().Invoke(common);
        ForgetSettledFriends(common);
    }

    /// <summary>
    /// Loads the record under the permanent event's id, also during a bonus, so both events share
    /// one record of what was shown.
    /// </summary>
    private void OnAnyStateDataChanged()
    {
        if (_commonData is { } common)
            _authoritativeData = InviteFriendsAuthoritativeDataProvider.Create(common, localDataProvider.Load(common.PermanentEventId), metricsReporter);
    }

    // The backend no longer names them, so they can't be shown twice.
    private void ForgetSettledFriends(InviteFriendsCommonData common)
    {
        // Runs once in the controller's lifetime, at the first successful rebuild.
        if (_isTemporaryCacheDataCleared)
            return;
        _isTemporaryCacheDataCleared = true;
        var (local, progress) = (localDataProvider.Load(common.PermanentEventId), common.InviteFriendsMergedInfo.Progress);
        // Removes the ids that the backend no longer lists as pending: with a and b in the record
        // and only b pending, a is removed and b stays hidden. ToList completes the comparison
        // before the first removal, so the loop doesn't walk a list that it changes.
        foreach (var id in local.GetClaimedFacebookFriendConnections().Except(progress?.PendingFbConnections ?? []).ToList())
            local.RemoveConnection(id);
        foreach (var id in local.GetClaimedPendingInvitees().Except(progress?.PendingInvitees ?? []).ToList())
            local.RemovePendingInvitees(id);
    }

    /// <summary>
    /// The record's key is the permanent event's id, so without merged data there is nothing to
    /// delete by.
    /// </summary>
    private void ClearLocalCache()
    {
        if (_commonData is { PermanentEventId: { Length: > 0 } id })
            Preferences.Current.Delete(id);
    }
}
