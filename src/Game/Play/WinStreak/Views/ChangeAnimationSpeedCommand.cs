using Oravine.Game.Interface.Widgets;
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Play.WinStreak.Views;

/// <summary>Speeds the older win screen up where the calendric streak adds its steps to it.</summary>
public sealed class ChangeAnimationSpeedCommand(WinScreenLifeSystemAnimationsConfigSo animationsConfigSo, TmpPopInEffect tmpPopInEffect)
{
    public void Execute() => (animationsConfigSo.DurationMultiplier, tmpPopInEffect.LetterPopUpTime, tmpPopInEffect.LetterChangeTime) =
        WinStreakUtil.IsCalendricConfigured ? (0.66f, 0.16f, 0.057f) : (1, 0.25f, 0.08f);
}
