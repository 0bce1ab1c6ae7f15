/*
 * Plays a player's moves along a track of missions and keeps the data from which its cells are
 * filled. ShowIdleProgress must come first: it sets the missions, the event and the starting index
 * that ShowProgress builds on. ShowProgress then plays a move part by part while the list scrolls
 * alongside, and writes each result into the cached cell data. A signal about unclaimed prizes can
 * arrive at any time and corrects the same cache.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Progress.Rewards;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Tooltips;
using Oravine.Game.LiveOps.Progress;
using Oravine.Game.LiveOps.Progress.Steps;
using Oravine.Game.LiveOps.Progress.Views;

namespace Oravine.Game.Events.Progress.Track;

/// <summary>The times of a track in seconds, and how it moves.</summary>
public sealed record GenericProgressScrollParameters
{
    /// <summary>From the last mission, whose prize was shown, to the first.</summary>
    public float FtueJumpTime { get; init; }

    /// <summary>For each mission on the way.</summary>
    public float JumpTime { get; init; }

    /// <summary>
    /// Waited before the list sets off towards a higher mission; it comes on top of the jump's own
    /// time.
    /// </summary>
    public float JumpDelayUp { get; init; }

    public float JumpDelayDown { get; init; }

    /// <summary>
    /// Waited before the tooltip is shown, not the time for which it stays.
    /// </summary>
    public float DelayTooltipOpen { get; init; }

    /// <summary>
    /// How long the tooltip stays before the signal closes it.
    /// </summary>
    public float DelayTooltipClose { get; init; }

    public Ease FtueTweenType { get; init; } = Ease.Linear;

    public Ease UpTweenType { get; init; } = Ease.Linear;

    public Ease DownTweenType { get; init; } = Ease.Linear;
}

/// <summary>The whole track as a bar: it follows the player's way from mission to mission, and can't be touched meanwhile.</summary>
public sealed class GenericProgressScrollBarComponent(GenericProgressScrollComponentBase scrollComponent) : GenericProgressBarComponent
{
    /// <summary>
    /// By mission index, filled when a cell or the character first asks. A cell that is filled
    /// again gets the same object, with the progress written to it since.
    /// </summary>
    private Dictionary<int, GenericProgressScrollItemData> _scrollItemsData = [];
    private GenericProgressIdleMissionBarComponentData _idleMissionBarData = new(0, 0);
    private List<GenericProgressMission> _missions = [];
    private List<int> _shownUnclaimedMissions = [];
    /// <summary>
    /// Null until the signal first comes; an empty list is already an answer and wins over the
    /// shown one.
    /// </summary>
    private List<int>? _newerUnclaimedMissions;
    private string? _eventId;
    /// <summary>
    /// The mission to which the list was last sent, which may be ahead of what is in view while a
    /// jump runs.
    /// </summary>
    private int _currentIndex;
    private bool _isListening;
    private IGenericProgressService _progress = null!;
    private IGenericProgressRewardsService _rewards = null!;

    public ScenarioBase? ShowScenario { get; init; }

    public ScenarioBase? ShowFtueScenario { get; init; }

    public GenericProgressScrollParameters Parameters { get; init; } = new();

    public GenericProgressRewardContainersPool? ContainersPool { get; init; }

    /// <summary>What takes no touch while the track moves.</summary>
    public IReadOnlyList<Element> FirstAppearanceComponents { get; init; } = [];

    // What was told meanwhile is newer than what a step brings along.
    private List<int> UnclaimedMissions => _newerUnclaimedMissions ?? _shownUnclaimedMissions;

    [Inject]
    public void Inject(IGenericProgressService progress, IGenericProgressRewardsService rewards) => (_progress, _rewards) = (progress, rewards);

    public override async Task ShowIdleProgress(GenericProgressIdleBarComponentData idleData)
    {
        // Emptied before Initialize, which asks for cell data through OnInitializeItemData and
        // would otherwise get entries of the former missions.
        _scrollItemsData = [];
        (_missions, _shownUnclaimedMissions) = (idleData.Config.Missions ?? [], idleData.UnclaimedMissions ?? []);
        (_idleMissionBarData, _eventId) = (idleData.IdleMissionBarComponentData, idleData.EventId);
        // With the reveal the list opens on the last mission, index 9 of 10, and
        // ShowRewardRevealAnimation later takes it to 0.
        _currentIndex = idleData.RewardRevealAnimation ? _missions.Count - 1 : _idleMissionBarData.MissionIndex;
        scrollComponent.Initialize(_missions.Count, _idleMissionBarData.MissionIndex, _currentIndex, OnInitializeItemData);
        // The idle view can be shown repeatedly, and a second subscription would handle each
        // signal twice.
        if (!_isListening)
            Subscriptions.Of(this).On(SignalBus.Get<GenericProgressUnclaimedMissionsChangeSignal>(), OnUnclaimedMissionsChange);
        _isListening = true;
        SetScrollActive(!idleData.RewardRevealAnimation);
        await ShowScenario.ExecuteCommandsSafe();
        DestroyToken.ThrowIfCancellationRequested();
        if (idleData.RewardRevealAnimation)
            await ShowRewardRevealAnimation();
    }

    public override async Task ShowProgress(GenericProgressBarComponentData barComponentData)
    {
        // Without parts there is nothing to play, and leaving here keeps touch as it was.
        if (barComponentData.ProgressMissions is not [.., var last] parts)
            return;
        _shownUnclaimedMissions = barComponentData.UnclaimedMissions ?? [];
        SetScrollActive(false);
        // Not awaited, so the list scrolls while the parts play. Three parts at a JumpTime of 0.5
        // give a scroll of 1.5 seconds, after the delay.
        if (last.EndIndex != _currentIndex)
            JumpTo(last.EndIndex, Parameters.JumpTime * parts.Count, isUp: _currentIndex < last.EndIndex).Forget(GenericProgressConst.GPE);
        // Set at once, not when the jump ends, so that the next move is compared with this one's
        // goal. The direction was worked out in the call above, before this changes it.
        _currentIndex = last.EndIndex;

        foreach (var part in parts)
        {
            if (GenericProgressUtility.GetMission(barComponentData.Config, part.MissionIndex) is not { } mission)
                throw new InvalidOperationException($"The track {_eventId} has no mission {part.MissionIndex}");
            // Left to run beside the bar's movement; only ShowProgress below holds up the next
            // part.
            scrollComponent.ShowUncompletedMission(part, mission).Forget(GenericProgressConst.GPE);
            DestroyToken.ThrowIfCancellationRequested();
            await scrollComponent.ShowProgress(part, mission);
            // The component may have been destroyed during the wait; throwing stops the loop
            // before it touches more cells.
            DestroyToken.ThrowIfCancellationRequested();

            // Before the cell plays its end, so that one which comes into sight later shows the same.
            var cell = GetItemData(part.MissionIndex);
            (cell.Progress, cell.IsCompleted) = (part.ToPoint, GenericProgressUtility.IsCompletedMission(part, mission));
            // Must follow the line above, as IsClaimed reads the new IsCompleted.
            cell.IsClaimed = IsClaimed(cell);
            if (cell.IsCompleted)
                scrollComponent.ShowCompleteMission(part, mission).Forget(GenericProgressConst.GPE);
        }

        SetScrollActive(true);
    }

    private void OnInitializeItemData(IScrollItem<GenericProgressScrollItemData> item, int index)
    {
        // The character asks for data through an item that is no cell and has no prize. A real
        // cell needs its pool first, because UpdateData fills the prize at once.
        if (item is GenericProgressScrollItem cell)
            cell.RewardComponent.InitializePool(ContainersPool);
        item.UpdateData(GetItemData(index));
    }

    private GenericProgressScrollItemData GetItemData(int index)
    {
        if (_scrollItemsData.TryGetValue(index, out var data))
            return data;
        // Starts from the amount of the last idle view; ShowProgress brings the entry up to date
        // when a part passes through its mission.
        _scrollItemsData[index] = data = GenericProgressUtility.GenerateScrollItemData(index, _idleMissionBarData.CurrentAmount, _missions, UnclaimedMissions, _eventId);
        data.IsClaimed = IsClaimed(data);

        // What the figure is on its way to shows its prize when it gets there.
        data.IsPrizeWaiting = UnclaimedMissions.Contains(index) && _progress.GetData(_eventId ?? "")?.State?.CurrentAmount < data.Target;
        return data;
    }

    // A mission pays once. After a fall it may lie ahead again, with its prize taken.
    private bool IsClaimed(GenericProgressScrollItemData cell) => cell.IsCompleted
        ? !UnclaimedMissions.Contains(cell.Index)
        : cell.Index < (int?)(_progress.GetData(_eventId ?? "")?.State?.Extension as JObject)?["paid"] && !_rewards.GetUnclaimedMissions(_eventId!).Contains(cell.Index);

    private async Task JumpTo(int index, float time, bool isUp)
    {
        await Wait.Seconds(isUp ? Parameters.JumpDelayUp : Parameters.JumpDelayDown, DestroyToken);
        await scrollComponent.JumpTo(index, time, isUp ? Parameters.UpTweenType : Parameters.DownTweenType);
    }

    /// <summary>
    /// The steps depend on their order: the tooltip needs the last mission still in view, is closed
    /// before the scenario plays, and only then does the list travel to the first mission. Touch
    /// comes back at the very end, since ShowIdleProgress has turned it off.
    /// </summary>
    private async Task ShowRewardRevealAnimation()
    {
        await Wait.Seconds(Parameters.DelayTooltipOpen, DestroyToken);
        scrollComponent.ShowRewardRevealAnimation();
        await Wait.Seconds(Parameters.DelayTooltipClose, DestroyToken);
        SignalBus.Get<CloseTooltipSignal>().Invoke();
        await ShowFtueScenario.ExecuteCommandsSafe();
        DestroyToken.ThrowIfCancellationRequested();
        await scrollComponent.JumpTo(0, Parameters.FtueJumpTime, Parameters.FtueTweenType);
        _currentIndex = 0;
        SetScrollActive(true);
    }

    // Cells in sight keep their look until they are filled again.
    private void OnUnclaimedMissionsChange(string id, List<int> unclaimedMissions)
    {
        if (id != _eventId)
            return;
        _newerUnclaimedMissions = unclaimedMissions;
        // Corrects the entries made so far. A mission without one is skipped, and GetItemData
        // consults the newer list when it makes it.
        foreach (var mission in unclaimedMissions)
            _scrollItemsData.GetValueOrDefault(mission)?.IsClaimed = false;
    }

    private void SetScrollActive(bool active)
    {
        foreach (var component in FirstAppearanceComponents)
            component.CatchesTaps = active;
    }
}
