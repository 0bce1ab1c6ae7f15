namespace Oravine.Game.Economy.Store;

/// <summary>The piggy bank's button, as the lobby sees it. The lobby finds it among its widgets.</summary>
public abstract class LobbyScreenPiggyBank : Component
{
    public abstract void Initialize(bool isActive, bool isFull, int currentAmount);
}
