namespace Oravine.Game.Play.Boosters;

/// <summary>Takes back the move that let a bomb go off.</summary>
public interface IBombUndo
{
    /// <summary>The player holds a booster for it.</summary>
    bool IsFree { get; }

    /// <summary>In coins, for who holds none.</summary>
    int Price { get; }

    /// <summary>False when the coins don't suffice and the player was told so; otherwise the level goes on.</summary>
    bool TryUse();
}
