using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Common;
using Oravine.Game.Play.Boosters;

namespace Oravine.Game.Play.GameLoop;

/// <summary>Where the configuration asks for it, gives a player who stands before a first lost level a merger to try.</summary>
public sealed class SuperUndoTutorial(IBoosterInventoryService inventory, ITutorialManager tutorials)
{
    private const float DelaySeconds = 1;

    public void CheckSuperUndoTutorial(LevelManager level)
    {
        if (TutorialData.IsBoosterTutorialOpen)
            TeachIfStillLost(level).Forget();
    }

    private async Task TeachIfStillLost(LevelManager level)
    {
        await Wait.UnscaledSeconds(DelaySeconds, level.DestroyToken);
        if (TutorialData.TutorialBoosterData.firstSuperUndoOrHintUsed || level.LevelState != LevelState.LevelFailed)
            return;
        TutorialData.TutorialBoosterData.firstSuperUndoOrHintUsed = true;
        TutorialData.SaveData();
        tutorials.ActivateBoosterTutorial();
        inventory.GetBoosterHandler(BoosterType.Merger).Add(1);
    }
}
