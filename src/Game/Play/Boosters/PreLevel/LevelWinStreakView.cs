using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.Boosters.PreLevel;

/// <summary>Shows how many levels the player has won one after the other, and what comes along for that.</summary>
public sealed class LevelWinStreakView : Button
{
    private const int FirstActivationStep = 1;

    private static readonly Mould Reached = new(Color.White, Palette.Cream) { Radius = 60, Outline = 8, OutlineColor = Palette.Yellow, Rim = 4, RimColor = Tone.Yellow.Outline };
    private static readonly Mould Ahead = new(Palette.Haze, Tone.Off.Lip) { Radius = 60, Outline = 8, OutlineColor = Palette.Plum, Rim = 4, RimColor = Palette.Deep };

    private readonly Picture _flame = new("icons/flame") { Anchor = Side.Left, Offset = new(90, 8), Size = new(150) };
    private readonly Label _text = new() { Style = Lettering.Heavy(44) with { Align = TextAlign.Left }, Color = Palette.WarmCaption };
    private readonly ProgressBar _bar = new() { Inset = new(176, 84, 122, 62), Tone = Tone.Orange };
    private readonly Slot _steps = new("Steps") { Inset = default };

    public LevelWinStreakView() : base("Streak")
    {
        Size = new(884, 232);
        _bar.Add(_steps);
        Content = [new Plate(Moulds.Card) { Inset = default }, _flame, _text, _bar];
        Clicked += () => SignalBus.Get<DisplayBubbleMessageSignal>().Invoke(BubbleDisplayerInfo.GetBubbleDisplayerInfoWithLocalizationId(
            "LEVEL_STREAK_INFO", new(0, 50), this, Vector2.UnitY, BubbleTextDisplayKind.PreBoosterButtonToolTip));
    }

    /// <param name="isRestartScreen">The player has just lost, and the streak with it.</param>
    public void Activate(ILevelWinStreakService streak, bool isRestartScreen)
    {
        Active = streak.GetFeatureActiveState();
        if (!isRestartScreen && streak.GetFeatureUnlockedState() && !streak.HasTutorialBeenShown())
        {
            // Who sees it open for the first time is given its first step.
            streak.SetStep(Math.Max(FirstActivationStep, streak.GetCurrentStep()));
            streak.SetTutorialShownState(true);
        }

        var (step, isUnlocked) = (isRestartScreen ? 0 : streak.GetCurrentStep(), streak.GetFeatureUnlockedState());
        _flame.Art = isUnlocked ? "icons/flame" : "icons/lock";
        _text.Text = isUnlocked
            ? Text.Of("LEVEL_STREAK", "Win streak: {0} of {1}", step, streak.MaxSteps)
            : Text.Of("LEVEL_STREAK_LOCKED", "Win streak: from level {0}", streak.FeatureUnlockLevel);
        _text.Inset = new(180, 30, 22, isUnlocked ? 150 : 36);
        (_bar.Active, _bar.Value) = (isUnlocked, (float)step / streak.MaxSteps);
        _steps.DestroyChildren();
        foreach (var (index, kind) in streak.GetStepRewards().Select(reward => reward.PreBoosters[^1]).Index())
            _steps.Add(Step(GiftLook.IconOf(new(1, (int)kind, GiftType.NewPrebooster)), (index + 1f) / streak.MaxSteps, isReached: index < step));
    }

    private static Plate Step(string icon, float place, bool isReached)
    {
        var step = new Plate(isReached ? Reached : Ahead, "Step")
        {
            Anchor = new(place, 0.5f), Size = new(88), Content = [new Picture(icon) { Size = new(76), Alpha = isReached ? 1 : 0.55f }],
        };
        if (isReached)
            step.Add(Marks.Tick(54).At(Side.BottomRight, 26, -16));
        return step;
    }
}
