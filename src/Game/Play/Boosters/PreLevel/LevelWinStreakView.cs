using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.LevelEnd;

namespace Oravine.Game.Play.Boosters.PreLevel;

/// <summary>Shows how many levels the player has won one after the other, and what comes along for that.</summary>
public sealed class LevelWinStreakView : Button
{
    private readonly Picture _cup = new("icons/cup") { Size = new(96) };
    private readonly Label _text = new() { Style = Lettering.OneLine(42), Color = Palette.Umber };
    private readonly Row _steps = new(14, "Steps") { Dock = Side.Right, Offset = new(-34, 0) };

    public LevelWinStreakView() : base("Streak")
    {
        Size = new(836, 128);
        Content =
        [
            new Plate(new(Palette.Cream) { Radius = 40 }) { Inset = default },
            new Row(30) { Dock = Side.Left, Offset = new(34, 0), Content = [_cup, _text] },
            _steps,
        ];
        Clicked += () => SignalBus.Get<DisplayBubbleMessageSignal>().Invoke(BubbleDisplayerInfo.GetBubbleDisplayerInfoWithLocalizationId(
            "LEVEL_STREAK_INFO", new(0, 50), this, Vector2.UnitY, BubbleTextDisplayKind.PreBoosterButtonToolTip));
    }

    /// <param name="isRestartScreen">The player has just lost, and the streak with it.</param>
    public void Activate(LevelWinStreakService streak, bool isRestartScreen)
    {
        Active = streak.IsActive;
        var (step, isUnlocked) = (isRestartScreen ? 0 : streak.GetCurrentStep(), streak.GetFeatureUnlockedState());
        _cup.Art = isUnlocked ? "icons/cup" : "icons/lock";
        _text.Text = isUnlocked
            ? Text.Of("LEVEL_STREAK", "Win streak: {0} of {1}", step, streak.Steps.Count)
            : Text.Of("LEVEL_STREAK_LOCKED", "Win streak: from level {0}", streak.FeatureUnlockLevel);
        _steps.Active = isUnlocked;
        _steps.DestroyChildren();
        _steps.Content =
        [
            .. streak.Steps.Select((kind, index) =>
                new Picture(GiftLook.IconOf(new(1, (int)kind, GiftType.NewPrebooster))) { Size = new(streak.Steps.Count > 3 ? 56 : 76), Alpha = index < step ? 1 : 0.3f }),
        ];
    }
}
