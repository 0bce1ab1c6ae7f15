/*
 * Answers for the player's coins, progress, lives, revives, boosters and league by passing each
 * question on to the data class or service that holds the answer. It keeps no copies, so a value
 * is as fresh as its source, and setting Round writes straight into PlayerData.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.Boosters;

namespace Oravine.Game.Base.PlayerData;

public sealed class PlayerState(Lazy<IAreYouSureReviveService> revives, IBoosterInventoryService boosters) : IPlayerState
{
    public int Coins => PlayerData.Coin;

    public int Progress => PlayerData.Progress;

    public int Round { get => PlayerData.Round; set => PlayerData.Round = value; }

    public int CurrentLifeCount => LifeSystemData.CurrentLifeCount;

    public bool IsInEgt => League?.HasJoined() == true;

    public MigrationStatus CoinMigration => PlayerData.CoinMigration;

    /// <summary>
    /// Looked up on each use and may be null; the player then counts as not joined and has an empty
    /// id.
    /// </summary>
    private static IQiroMasterProgressService? League => ServiceLocator.Get<IQiroMasterProgressService>();

    public int GetReviveCount() => revives.Value.TotalReviveCount;

    public bool HasUndoInInventory() => boosters.GetBoosterHandler(BoosterType.Propeller).CanUse();

    public bool TryUseCoin(int amount, Action? prePurchaseAction) => PlayerData.TryUseCoin(amount, prePurchaseAction);

    public string GetQiroMastersId() => League?.GetQiroMastersId() ?? "";
}
