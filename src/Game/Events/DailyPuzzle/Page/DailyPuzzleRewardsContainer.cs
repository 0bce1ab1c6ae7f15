using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Economy.Rewards.Views.Tooltips;
using Oravine.Game.Events.DailyPuzzle.Months;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Game.Events.DailyPuzzle.Page;

/// <summary>The chests above the milestones, a row for each month. When the page opens, the last one tells what is in it.</summary>
public sealed class DailyPuzzleRewardsContainer : Component
{
    private const float TooltipDelay = 0.4f;
    private const float ChestSize = 148;

    private readonly Subscriptions _subscriptions = new();
    private readonly Dictionary<int, Entry> _months = [];
    private IDailyPuzzleController _controller = null!;
    private IDailyPuzzleFtueDataProvider _ftue = null!;
    private IConfigDefaultsService _configDefaults = null!;
    private Container _container = null!;
    private CancellationTokenSource _pending = new();
    private bool _isTooltipShown;

    public DailyPuzzleRewardsContainer() => View = new("Milestone chests") { Size = new(DailyPuzzleProgressController.BarSize, ChestSize), Content = [this] };

    public Slot View { get; }

    [Inject]
    public void Inject(IDailyPuzzleController controller, IDailyPuzzleFtueDataProvider ftue, IConfigDefaultsService configDefaults, Container container) =>
        (_controller, _ftue, _configDefaults, _container) = (controller, ftue, configDefaults, container);

    /// <summary>Shows the chests of one month.</summary>
    public void UpdateMonth(int month)
    {
        foreach (var (number, entry) in _months)
            entry.Row.Active = number == month;
    }

    protected override void OnCreate()
    {
        foreach (var (month, liveOp) in _controller.DailyPuzzleLiveOps)
            Populate(month, liveOp.Data);
        UpdateMonth(_controller.CurrentMonth);
        _controller.DailyPuzzleLiveOpRegistered += OnMonthRegistered;
        _subscriptions
            .On(SignalBus.Get<OnDailyPuzzleScreenSelectedSignal>(), isReturn => ShowTooltip(isReturn).Forget())
            .On(SignalBus.Get<NavigationMenuChangedSignal>(), page => CancelTooltip(page != MenuManager.DailyScreenIndex))
            .On(SignalBus.Get<DailyPuzzleScreenClickSignal>(), _ => CancelTooltip(true));
    }

    protected override void OnDestroy()
    {
        _controller.DailyPuzzleLiveOpRegistered -= OnMonthRegistered;
        _subscriptions.Clear();
        _pending.Cancel();
    }

    private void OnMonthRegistered(int month, DailyPuzzleLiveOpData data)
    {
        Populate(month, data);
        UpdateMonth(_controller.CurrentMonth);
    }

    private void Populate(int month, DailyPuzzleLiveOpData data)
    {
        if (_months.Remove(month, out var former))
            former.Row.Destroy();
        if (data.Config?.Missions is not { Count: > 0 } missions || missions.Exists(mission => mission.RewardsV2 == null))
            return;

        var row = new Slot("Chests") { Inset = default, Active = false };
        foreach (var (i, mission) in missions.Index())
        {
            var holder = RewardHolders.Single(ChestSize);
            holder.Element.Name = $"Chest of day {mission.TargetPoint}";
            holder.Element.Offset = new(DailyPuzzleProgressController.PlaceOf(i, missions.Count), 0);
            row.Add(holder.Element);
        }

        View.Add(row);
        _container.InjectTree(row);
        var holders = row.GetAllBelow<RewardsHolderView>(inactive: true).ToList();
        foreach (var (holder, mission) in holders.Zip(missions))
            holder.SetRewards(mission.RewardsV2, new(data.Name ?? "", data.State?.EventId, 0, mission.RewardsV2!.Rewards.FirstOrDefault()?.Name));
        _months[month] = new(row, holders[^1].Element, missions[^1].RewardsV2!.Rewards);
    }

    private async Task ShowTooltip(bool isReturn)
    {
        if (isReturn || _configDefaults.GetToggle("disable_auto_tooltip_on_dpv2", false) || !_ftue.IsDailyPuzzleUnlocked() || !_ftue.HasFtueBeenShown
            || !_months.TryGetValue(_controller.CurrentMonth, out var entry) || entry.LastRewards is not [var last, ..])
            return;

        var token = _pending.Token;
        try
        {
            await Wait.UnscaledSeconds(TooltipDelay, token);

            // Where a frame takes as long as the whole slide, the page arrives at its end.
            await Wait.Frames(1, token);
        }
        catch (OperationCanceledException)
        {
            return;
        }

        if (last is not GenericRewardChestData chest || entry.LastHolder.IsDestroyed)
            return;
        _isTooltipShown = true;
        var analytics = new TooltipAnalyticData("", _controller.GetCurrentEventId(), 0, null);
        SignalBus.Get<ShowTooltipSignal>().Invoke(new(
            RewardsTooltip.Asset, new RewardsTooltipData(entry.LastHolder, chest.RewardItems, analytics), analytics with { RewardChest = chest.Name }, token,
            ShouldCloseOthers: true, ShouldCloseByTime: true, ShouldCloseByClick: true));
    }

    private void CancelTooltip(bool isWanted)
    {
        if (!isWanted)
            return;
        _pending.Cancel();
        _pending = new();
        if (!_isTooltipShown)
            return;
        _isTooltipShown = false;
        SignalBus.Get<CloseTooltipSignal>().Invoke();
    }

    private sealed record Entry(Slot Row, Element LastHolder, List<IGenericRewardData> LastRewards);
}
