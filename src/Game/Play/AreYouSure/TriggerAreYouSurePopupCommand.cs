using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.AreYouSure;

/// <summary>Opens the pop-up, where the configuration has it. Otherwise the caller opens the older screens.</summary>
public sealed class TriggerAreYouSurePopupCommand(
    IAreYouSureService areYouSure, IConfigDefaultsService configDefaults, ILevelDifficultyService difficulty, IGameStateManager game)
{
    public static TriggerAreYouSurePopupCommand Create() => QiroApplication.RootContainer.Create<TriggerAreYouSurePopupCommand>();

    public static AreYouSureReason ReasonOf(FailReason failReason) => failReason switch
    {
        FailReason.TIMESISUP => AreYouSureReason.OutOfTime,
        FailReason.BOMB => AreYouSureReason.Bomb,
        _ => LosingBlocker.Of(failReason)?.Reason ?? AreYouSureReason.OutOfSpace,
    };

    public bool TryShowPopup(AreYouSureReason reason)
    {
        if (!configDefaults.GetToggle(AreYouSureConst.Toggle, false))
            return false;
        var levelDifficulty = game.GameState == GameState.NORMALSEQUENCE ? difficulty.GetLevelDifficultyForProgress() : LevelDifficulty.Normal;
        areYouSure.ShowPopup(game.GameState, reason, levelDifficulty).Forget();
        return true;
    }
}
