using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Play.GameLoop;

/// <summary>Can begin and stop listening to the steps of an attempt.</summary>
public interface ILevelEventBind
{
    void ClearEvents();

    void AssignEvents();
}

/// <summary>A service of which the game has one, and which follows the steps of every attempt. It overrides those that concern it.</summary>
public abstract class LevelEventDependent<T> : ILevelEventBind, ILevelStateResponse, IService where T : LevelEventDependent<T>
{
    public static T Instance => QiroApplication.RootContainer.Resolve<T>();

    /// <summary>Cleared together with the level's events.</summary>
    protected Subscriptions Subscriptions { get; } = new();

    public Task InitializeAsync()
    {
        AssignEvents();
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        ClearEvents();
        return Task.CompletedTask;
    }

    public virtual void AssignEvents() => Subscriptions
        .On<LevelEntranceDetails>(add => EventManager.LevelInitializeEvent += add, remove => EventManager.LevelInitializeEvent -= remove, LevelInitialize)
        .On<LevelEntranceDetails>(add => EventManager.LevelRestartEvent += add, remove => EventManager.LevelRestartEvent -= remove, LevelRestart)
        .On<LevelEntranceDetails>(add => EventManager.LevelStartEvent += add, remove => EventManager.LevelStartEvent -= remove, LevelStart)
        .On<LevelLostEventParams>(add => EventManager.LevelFailEvent += add, remove => EventManager.LevelFailEvent -= remove, LevelFail)
        .On<LevelCancelParams>(add => EventManager.LevelCancelledEvent += add, remove => EventManager.LevelCancelledEvent -= remove, LevelCancel)
        .On<LevelReviveParams>(add => EventManager.LevelReviveEvent += add, remove => EventManager.LevelReviveEvent -= remove, LevelRevive)
        .On<LevelWinParams>(add => EventManager.LevelWinEvent += add, remove => EventManager.LevelWinEvent -= remove, LevelWin);

    public void ClearEvents() => Subscriptions.Clear();

    public virtual void LevelRestart(LevelEntranceDetails details) { }

    public virtual void LevelInitialize(LevelEntranceDetails details) { }

    public virtual void LevelStart(LevelEntranceDetails details) { }

    public virtual void LevelFail(LevelLostEventParams lost) { }

    public virtual void LevelCancel(LevelCancelParams cancelled) { }

    public virtual void LevelRevive(LevelReviveParams revived) { }

    public virtual void LevelWin(LevelWinParams won) { }

    public virtual void LevelCompleted() { }
}
