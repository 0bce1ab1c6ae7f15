using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Events.SeasonPass.Balance;
using Oravine.Game.Events.SeasonPass.Purchases;
using Oravine.Game.Events.SeasonPass.Rewards;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.LiveOps.Fetching;
using Oravine.Game.LiveOps.Sales;

namespace Oravine.Game.Events.SeasonPass.Badge;

/// <summary>What a pass asks of its badge's view, which keeps in the preferences what it showed last.</summary>
public interface IQiroPassIconView
{
    /// <summary>Lets the new points fly in.</summary>
    Task ShowLobbyAnimation();

    /// <param name="withIntro">Plays the badge's entrance.</param>
    Task InitializeBadgeHolder(bool withIntro);
}

/// <summary>The badges of all running passes, by their event ids.</summary>
public interface IQiroPassIconService
{
    Dictionary<string, QiroPassIconController> IconControllers { get; }
}

/// <inheritdoc cref="IQiroPassIconService"/>
public sealed class QiroPassIconService : IQiroPassIconService
{
    public Dictionary<string, QiroPassIconController> IconControllers { get; } = [];
}

/// <summary>One pass's badge in the lobby: what it shows, and when it tells of progress.</summary>
public sealed class QiroPassIconController
{
    /// <summary>Before the event's id: the mission that the badge showed last.</summary>
    public const string LastMissionData = "lastMission_";

    private readonly IIconService _icons;
    private readonly IQiroPassIconService _passIcons;
    private readonly IQiroPassRewardsController _rewards;
    private readonly IQiroPassBalanceDataProvider _balance;
    private readonly QiroPassSaleResolver _sales;
    private readonly Subscriptions _subscriptions = new();
    private readonly BindableProperty<TimeSpan> _timeLeft = new();

    private QiroPassLiveOpData _data;
    private QiroPassIconViewData _iconData;
    private IQiroPassIconView? _iconView;

    public QiroPassIconController(
        QiroPassLiveOpData data, IIconService iconService, IQiroPassIconService qiroIconService, IQiroPassRewardsController rewardsController,
        IQiroPassBalanceDataProvider balanceDataProvider, QiroPassSaleResolver saleResolver)
    {
        (_data, _icons, _passIcons, _rewards, _balance, _sales) = (data, iconService, qiroIconService, rewardsController, balanceDataProvider, saleResolver);
        _iconData = CreateIconData();
        _passIcons.IconControllers[data.EventId] = this;
        _subscriptions
            .On(SignalBus.Get<PushedLiveOpShowDataFetchedSignal>(), data.EventId, _ => BackendTriggerActivated = true)
            .On<SaleChangedSignal>(OnSaleChanged);
    }

    /// <summary>The backend has asked for the pass since the badge was brought up to date.</summary>
    public bool BackendTriggerActivated { get; set; }

    public int Priority => _data.Priority ?? 0;

    public void UpdateBadgeData(QiroPassLiveOpData data)
    {
        _data = data;
        _iconData = CreateIconData();
        Announce();
    }

    public void UpdateTimer(TimeSpan timeSpan) => _timeLeft.Value = timeSpan;

    public void SetProgressVisualisedValues() =>
        (_iconData.PreviousMission, _iconData.VisualisedAllRewards, _iconData.AccumulationPoints) = (_iconData.CurrentMission, true, 0);

    /// <summary>Ends when the badge stands, which needs the lobby.</summary>
    public async Task ShowIcon(string eventId, IAsset asset)
    {
        if (eventId != _data.EventId)
            return;
        UpdateBadgeData(_data);
        if (await _icons.ShowIcon(asset, _iconData, IconContainerType.LobbyRight) is IQiroPassIconView view)
            _iconView = view;
    }

    public async Task HideIcon(string eventId)
    {
        if (eventId == _data.EventId)
            await _icons.HideIcon(eventId, IconContainerType.LobbyRight);
    }

    public async Task ShowLobbyAnimation(string eventId)
    {
        if (eventId != _data.EventId || _iconView == null)
            return;
        await _iconView.ShowLobbyAnimation();
        SetProgressVisualisedValues();
        Announce();
    }

    /// <summary>Shows what has changed at once.</summary>
    public async Task UpdateBadgeState()
    {
        if (_iconView == null)
            return;
        _iconData.UnclaimedRewards = GetUnclaimedRewardsCount();
        SetProgressVisualisedValues();
        Announce();
        await _iconView.InitializeBadgeHolder(withIntro: false);
    }

    /// <summary>Counts the rewards of the ordinary missions. What buying the pass brings at once counts until it was taken.</summary>
    public int GetUnclaimedRewardsCount()
    {
        var firstRewardsClaimed = _balance.TryGetFirstRewardsClaimed(_data.EventId, out var claimed) && claimed;
        return _rewards.GetUnclaimedRewards().Count(reward =>
            reward.MissionIndex < _data.Settings?.VaultFirstMissionIndex && !(firstRewardsClaimed && reward is { MissionIndex: 0, RewardType: QiroPassRewardType.Paid }));
    }

    public void UnregisterIcon()
    {
        _subscriptions.Clear();
        if (_passIcons.IconControllers.GetValueOrDefault(_data.EventId) == this)
            _passIcons.IconControllers.Remove(_data.EventId);
    }

    private static int PointsSince(BadgeMissionData current, BadgeMissionData previous, List<QiroPassMission> completed) => current.Index == previous.Index
        ? current.Progress - previous.Progress
        : current.Progress + completed.Sum(mission => mission.MissionIndex == previous.Index ? previous.Goal - previous.Progress : mission.TargetPoint - mission.StartPoint);

    private QiroPassIconViewData CreateIconData()
    {
        var mission = _data.GetCurrentMission();
        var current = mission == null ? new(0, 0, 0) : new BadgeMissionData(mission.MissionIndex, mission.TargetPoint - mission.StartPoint, _data.State!.CurrentAmount - mission.StartPoint);
        var previous = ReadPreviousMission() ?? current;
        var completed = (_data.Config?.Missions ?? []).FindAll(mission => mission.MissionIndex >= previous.Index && mission.MissionIndex < current.Index);
        return new()
        {
            Id = _data.EventId, Priority = Priority, CurrentMission = current, PreviousMission = previous, VisualisedAllRewards = current.Index == previous.Index,
            NewlyCompletedMissions = completed, AccumulationPoints = PointsSince(current, previous, completed), UnclaimedRewards = GetUnclaimedRewardsCount(),
            TimeLeft = _timeLeft, Sale = _sales.Resolve(_data).Display,
        };
    }

    private BadgeMissionData? ReadPreviousMission()
    {
        try
        {
            return Json.Read<BadgeMissionData>(Preferences.Current.GetText(LastMissionData + _data.EventId));
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private void OnSaleChanged()
    {
        _iconData.Sale = _sales.Resolve(_data).Display;
        Announce();
    }

    private void Announce() => SignalBus.Get<QiroPassBadgeUpdatedSignal>().Invoke(_iconData);
}
