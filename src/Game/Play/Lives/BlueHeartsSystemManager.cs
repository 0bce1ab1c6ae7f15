using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.DailyPuzzle;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Lives;

/// <summary>Decides when a ticket for the daily puzzle is taken or given.</summary>
public sealed class BlueHeartsSystemManager(IConfigDefaultsService toggles, IPerksService perks) : LevelEventDependent<BlueHeartsSystemManager>
{
    /// <summary>Without it daily puzzles cost lives, like any level.</summary>
    public bool IsNewDailyPuzzle => toggles.GetToggle("new_daily_puzzle", false);

    public static bool IsDailyLevel(GameState gameState) => gameState == GameState.DAILYQUEST;

    /// <summary>Whether attempts in this mode cost a ticket instead of a life.</summary>
    public bool PaysFor(GameState gameState) => IsDailyLevel(gameState) && IsNewDailyPuzzle;

    public override void LevelInitialize(LevelEntranceDetails details) => Settle();

    public override void LevelWin(LevelWinParams won) => Settle();

    /// <summary>At the start: the perk may have begun or ended while the game was closed.</summary>
    public void UpdatePerkState() => BlueHeartsSystemData.SetActiveAdditionalLives(perks.IsPerkActive(PerkType.AdditionalTicketDailyPuzzle));

    /// <summary>At the start: a daily puzzle that the program's end cut off costs its ticket.</summary>
    public void CheckIsLastLevelTracked(LevelHistory last)
    {
        if (PaysFor(last.gameState) && last.levelState == LevelState.InLevel)
            LooseBlueHeart();
        Settle();
    }

    public void LooseBlueHeart()
    {
        SignalBus.Get<DailyPuzzleSpentSignal>().Invoke();
        BlueHeartsSystemData.ClaimPassedTime();
        BlueHeartsSystemData.LooseBlueLife();
    }

    /// <summary>The ticket of a player who paid to skip the wait.</summary>
    public void AddBlueLife()
    {
        BlueHeartsSystemData.IncreaseBlueHeartCount(InventoryUpdateReason.SkipCooldown, 1);
        EventManager.InvokeBlueHeartArrived();
    }

    private void Settle()
    {
        if (IsNewDailyPuzzle)
            BlueHeartsSystemData.ClaimPassedTime();
    }
}
