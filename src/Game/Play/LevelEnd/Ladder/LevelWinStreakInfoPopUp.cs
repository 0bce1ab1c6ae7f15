using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.LevelEnd.Ladder;

/// <summary>Explains the streak over the pop-up before a level: what each step brings, and on which the player stands.</summary>
public sealed class LevelWinStreakInfoPopUp : Element
{
    private const float RowHeight = 150;
    private const float RowGap = 14;

    private readonly Column _steps = new(RowGap, "Steps") { Dock = Side.Top, Offset = new(0, -290) };
    private readonly Panel _panel;
    private ILevelWinStreakService _streak = null!;
    private ILevelWinStreakAnalyticsService _analytics = null!;

    public LevelWinStreakInfoPopUp() : base("Streak info")
    {
        var dim = new Dim();
        dim.Clicked += CloseInfoPopup;
        _panel = new(Text.Of("LEVEL_STREAK_TITLE"), CloseInfoPopup);
        _panel.Add(new Label(Text.Of("LEVEL_STREAK_INFO")) { Dock = Side.Top, Offset = new(0, -100), Size = new(820, 170), Style = Lettering.Plain(48), Color = Palette.Plum });
        _panel.Add(_steps);
        var goOn = new BigButton(Text.Of("LEVEL_STREAK_GO"), ClickInfoPopupPlayButton);
        _panel.Add(TutorialObject.On(goOn, LevelWinStreakTutorialFlowService.RulesReadTarget).At(Side.Bottom, 0, 56));
        (Inset, Active) = (default, false);
        Content = [dim, _panel];
    }

    [Inject]
    public void Inject(ILevelWinStreakService streak, ILevelWinStreakAnalyticsService analytics) => (_streak, _analytics) = (streak, analytics);

    public void ShowInfoPopup()
    {
        if (!_streak.HasTutorialBeenShown())
            Send("level_streak_tutorial_clicked", "page_name", "Level winstreak highlighted");
        _analytics.CreateAndSendEvent("level_streak_info_icon_clicked");

        var rewards = _streak.GetStepRewards();
        _steps.DestroyChildren();
        foreach (var (index, reward) in rewards.Index())
            _steps.Add(StepRow(index + 1, reward, [.. rewards.SelectMany(step => step.PreBoosters).Distinct()], isCurrent: index + 1 == _streak.GetCurrentStep()));
        _panel.Size = _panel.Size with { Y = 590 + rewards.Count * (RowHeight + RowGap) };
        Active = true;
        _panel.PopIn();
        _analytics.CreateAndSendEvent("level_streak_pre_booster_info_popup_opened");
    }

    public void CloseInfoPopup() => Close("X_button");

    public void ClickInfoPopupPlayButton() => Close("Play_button");

    // Each kind of booster has a column of its own, so that the rows can be compared.
    private static Plate StepRow(int step, LevelWinStreakStep reward, List<PreBoosterKind> kinds, bool isCurrent) => new(isCurrent ? Moulds.ChosenCard : Moulds.Card, $"Step {step}")
    {
        Size = new(840, RowHeight),
        Content =
        [
            new Picture("icons/flame") { Size = new(104) }.At(Side.Left, 28, 6),
            new Label($"{step}") { Size = new(70, 90), Style = Lettering.Edged(64) }.At(Side.Left, 128, 6),
            new Row(12) { Inset = new(250, 24, 0, 12), Align = Alignment.MiddleLeft, Content = [.. kinds.Select(kind => Boosters(kind, reward.PreBoosters.Count(found => found == kind)))] },
        ],
    };

    private static Slot Boosters(PreBoosterKind kind, int count) => new("Boosters")
    {
        Size = new(176, 116),
        Content =
        [
            new Picture(LevelWinStreakView.IconOf(kind)) { Size = new(108), Dock = Side.Left, Active = count > 0 },
            new Label($"x{count}") { Size = new(72, 60), Dock = Side.Right, Style = Lettering.Heavy(44), Color = Palette.Plum, Active = count > 1 },
        ],
    };

    private void Close(string button)
    {
        Send("level_streak_pre_booster_info_popup_clicked", "clicked_button", button);
        Active = false;
    }

    private void Send(string eventName, string name, string value) => _analytics.CreateAndSendEvent(eventName, new Dictionary<string, string> { [name] = value });
}
