using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Common;
using Oravine.Game.Play.Boosters;

namespace Oravine.Game.Play.GameLoop;

/// <summary>The player was given a merger to try, and may be shown how.</summary>
public sealed class ActivateBoosterTutorialSignal : Signal;

/// <summary>Where the configuration asks for it, gives a player who stands before a first lost level a merger to try.</summary>
public sealed class SuperUndoTutorial(IBoosterInventoryService inventory)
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
        SignalBus.Get<ActivateBoosterTutorialSignal>().Invoke();
        inventory.GetBoosterHandler(BoosterType.Merger).Add(1);
    }
}
