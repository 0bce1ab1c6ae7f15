/*
 * Writes the time left into a pill once a second, either for the whole event or for the player's
 * own league. Make wires the label, the counter and this component together and hands the
 * component out for callers that start and stop the counter. The time is read from the
 * controller's state at each tick, so the injection must come before OnStart.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Localization;
using Oravine.Game.Interface.Screens.Timers;

namespace Oravine.Game.Events.League.Popups;

/// <summary>Shows how long the league, or the player's own round of it, still runs.</summary>
public sealed class QiroMasterTimer(SecondsToWatchTimerUI timerUI) : Component
{
    private QiroMasterController _controller = null!;

    /// <summary>Counts to the end of the whole event.</summary>
    public bool EventTimer { get; init; }

    /// <summary>A pill with the time and a clock.</summary>
    public static Pill Make(bool isEventTimer, out QiroMasterTimer timer)
    {
        var pill = Pill.Timer();
        pill.Name = "League timer";
        var counter = new SecondsToWatchTimerUI(pill.Label);
        pill.Add(counter);
        pill.Add(timer = new(counter) { EventTimer = isEventTimer });
        return pill;
    }

    [Inject]
    public void Inject(QiroMasterController controller) => _controller = controller;

    public void Activate() => timerUI.Activate();

    public void Deactivate() => timerUI.Deactivate();

    public void OnSecondTick()
    {
        var state = _controller.State;
        var left = EventTimer ? state.SecondsLeft : state.LeagueSecondsLeft;
        // The state counts in long but the counter takes int, so larger values are capped. At zero
        // or below a text replaces the time: "-" if the league's own timer has no valid league,
        // otherwise the word for finished.
        if (left > 0)
            timerUI.UpdateRemainingSeconds((int)Math.Min(left, int.MaxValue));
        else
            timerUI.Counter.Letters.Text = !EventTimer && !state.HasValidLeague() ? "-" : LocalizationUtil.GetTranslation("FINISHED", fixForRtl: true);
    }

    protected override void OnStart()
    {
        // OnDestroy must take this handler off again, or the event would go on calling a destroyed
        // component. The tick that follows fills the label at once instead of after a second.
        UpdateRunner.SecondsUpdate += OnSecondTick;
        OnSecondTick();
    }

    protected override void OnDestroy() => UpdateRunner.SecondsUpdate -= OnSecondTick;
}
