using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Events.DailyPuzzle.Page;

public sealed class DailyPuzzleInfoPopUpViewOpenedSignal : Signal;

public sealed class DailyPuzzleInfoPopUpClickSignal : Signal;

/// <summary>How daily puzzles work. A month in which something is to be found has rules of its own.</summary>
public sealed class DailyPuzzleInfoPopUp : PopUp
{
    public const string Name = "DailyPuzzleInfoPopUp";

    private readonly Column _dailyPuzzleContainer = Page(Rule("icons/calendar", "DAILY_RULE_DAYS"), Rule("icons/chest", "DAILY_RULE_CHESTS"), Rule("icons/ticket", "DAILY_RULE_TICKETS"));
    private readonly Column _findingQuilloContainer = Page(Rule("icons/calendar", "DAILY_RULE_DAYS"), Rule("icons/search", "DAILY_RULE_FIND"), Rule("icons/ticket", "DAILY_RULE_TICKETS"));

    private IActionSequencerService _sequencer = null!;
    private IDailyPuzzleController _puzzle = null!;

    [Inject]
    public void Inject(IActionSequencerService sequencer, IDailyPuzzleController puzzle) => (_sequencer, _puzzle) = (sequencer, puzzle);

    public override string GetName() => Name;

    /// <summary>What the lobby has to show waits until the rules have been read.</summary>
    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        _sequencer.Pause(this);
        _findingQuilloContainer.Active = _puzzle.IsFindingQuilloAlgo;
        _dailyPuzzleContainer.Active = !_findingQuilloContainer.Active;
        DailyPuzzleClicks.Report(DailyPuzzleViewClickType.Info);
        SignalBus.Get<DailyPuzzleInfoPopUpViewOpenedSignal>().Invoke();
    }

    protected override void OnClosing()
    {
        _sequencer.Resume(this);
        SignalBus.Get<DailyPuzzleInfoPopUpClickSignal>().Invoke();
    }

    [Template(UIData.TemplateFolder + Name), UIScreen]
    private static SceneObject Build()
    {
        var popUp = new DailyPuzzleInfoPopUp();
        return MessageLayout.Build(
            popUp, Name, Text.Of("DAILY_RULES"), popUp.OnCloseButtonDown, popUp._dailyPuzzleContainer, popUp._findingQuilloContainer,
            new BigButton(Text.Of("OK"), popUp.OnCloseButtonDown));
    }

    private static Column Page(params Element[] rules) => new(52, "Rules") { Content = [.. rules] };

    private static Row Rule(string icon, string text) => new(44, "Rule")
    {
        Content =
        [
            new Picture(icon) { Size = new(150), Shadow = 6 },
            new Label(Text.Of(text)) { Size = new(600, 150), Style = Lettering.Plain(46) with { Align = TextAlign.Left, EvenLines = true }, Color = Palette.Plum },
        ],
    };
}
