using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.Lives;

/// <summary>Decides when a life is taken or given back, and how many the player can hold.</summary>
public sealed class LifeSystemManager(
    BlueHeartsSystemManager blueHearts, ILevelRecoveryModeStateProvider recovery, IPerksService perks, Lazy<IQiroPassLives> pass)
    : LevelEventDependent<LifeSystemManager>
{
    public const int DefaultMaxLifeCount = 5;
    public const int IncreasedMaxLifeCount = 8;

    private bool HasPerk => perks.IsPerkActive(PerkType.IncreaseLivesRefillTo8);

    private bool HasPass => pass.Value.IsPurchasedAndLive;

    private int? PremiumRoom => pass.Value.PremiumLifeCount;

    public static bool IsItNormalOrDailyLevel(GameState gameState) => gameState is GameState.NORMALSEQUENCE or GameState.DAILYQUEST;

    public static bool ShouldThePlayerUseLife(GameState gameState) => IsItNormalOrDailyLevel(gameState) && !LifeSystemData.IsInLimitlessLife();

    public override void AssignEvents()
    {
        base.AssignEvents();
        Subscriptions
            .On(SignalBus.Get<PerkActivatedSignal>(), PerkType.IncreaseLivesRefillTo8, () => SetActiveAdditionalLives(true))
            .On(SignalBus.Get<PerkDeactivatedSignal>(), PerkType.IncreaseLivesRefillTo8, () => SetActiveAdditionalLives(false));
    }

    public override void LevelInitialize(LevelEntranceDetails details) => LifeSystemData.ClaimPassedTime();

    public override void LevelWin(LevelWinParams won) => LifeSystemData.ClaimPassedTime();

    /// <summary>
    /// At the start, when the configuration has just put the maximum back. The perk makes its room again but brings no
    /// lives, or each start would bring three; lives beyond the maximum go with a perk that ended meanwhile.
    /// </summary>
    public void CheckMaxLifeCount()
    {
        if (PremiumRoom != null || HasPerk || HasPass)
            LifeSystemData.MaxLifeCount = RoomFor(HasPerk);
        if (pass.Value.PremiumRefillSeconds is { } refillSeconds)
            LifeSystemData.LifeRefillDurationInSeconds = refillSeconds;
        MaintainLifeBalance(LifeSystemData.MaxLifeCount, LifeSystemData.MaxLifeCount);
    }

    public void UpdateLifePerkState() => SetActiveAdditionalLives(HasPerk);

    /// <summary>A pass has begun or ended to grant more lives.</summary>
    public void RefreshMaxLifeCount() => SetActiveAdditionalLives(HasPerk);

    public void SetActiveAdditionalLives(bool active) => UpdateMaxLifeCount(RoomFor(active));

    /// <summary>New room comes filled, and lives that have no room any more are gone.</summary>
    public void UpdateMaxLifeCount(int newMaxLifeCount)
    {
        var old = LifeSystemData.MaxLifeCount;
        LifeSystemData.MaxLifeCount = newMaxLifeCount;
        MaintainLifeBalance(old, newMaxLifeCount);
    }

    /// <summary>At the start: an attempt that the program's end cut off costs its life, unless it is about to be restored.</summary>
    public void CheckIsLastLevelTracked(LevelHistory last)
    {
        if (blueHearts.PaysFor(last.gameState))
            return;

        LifeSystemData.ClaimPassedTime();
        if (ShouldThePlayerUseLife(last.gameState) && last.levelState == LevelState.InLevel && !recovery.IsSnapshotLoaded)
        {
            LifeSystemData.LooseLifeOnGameStart(last.startDateTime);
            LifeSystemData.ClaimPassedTime();
        }
    }

    public void LooseLife()
    {
        LifeSystemData.ClaimPassedTime();
        LifeSystemData.LooseLife();
    }

    /// <summary>Gives back the life of an attempt that goes on after all.</summary>
    public void AddOneLife()
    {
        LifeSystemData.IncreaseLife();
        LifeSystemData.ClaimPassedTime();
    }

    private int RoomFor(bool hasPerk) => PremiumRoom ?? (hasPerk || HasPass ? IncreasedMaxLifeCount : DefaultMaxLifeCount);

    private static void MaintainLifeBalance(int oldMax, int newMax)
    {
        if (newMax > oldMax)
            LifeSystemData.IncreaseLife(newMax - oldMax);
        else if (LifeSystemData.CurrentLifeCount > newMax)
            LifeSystemData.LooseLife(LifeSystemData.CurrentLifeCount - newMax);
    }
}
