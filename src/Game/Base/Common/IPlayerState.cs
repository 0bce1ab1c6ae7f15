namespace Oravine.Game.Base.Common;

/// <summary>What features may know of the player.</summary>
public interface IPlayerState
{
    int Coins { get; }

    /// <summary>The number of levels that were won.</summary>
    int Progress { get; }

    /// <summary>The round beyond the last level, or -1 before it. Setting it saves.</summary>
    int Round { get; set; }

    int CurrentLifeCount { get; }

    /// <summary>Whether the player has joined the league.</summary>
    bool IsInEgt { get; }

    MigrationStatus CoinMigration { get; }

    /// <summary>Revives in the present attempt.</summary>
    int GetReviveCount();

    bool HasUndoInInventory();

    /// <summary>False when there are too few coins; otherwise runs the action, then takes the coins.</summary>
    bool TryUseCoin(int amount, Action? prePurchaseAction);

    string GetQiroMastersId();
}

public interface IReadOnlyPlayerProgress
{
    /// <summary>The number of levels that were won.</summary>
    int Progress { get; }
}
