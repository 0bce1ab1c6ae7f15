using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Puzzle.View;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Play.GameLoop;

/// <summary>Puts the background of a live event behind the boards of normal levels. It stays from level to level while its event lasts.</summary>
public sealed class EventBackgroundManager(
    IAssetManager assets, IGameStateManager gameState, IBoardBackgroundControllersProvider backgrounds, LevelScenery scenery) : IService
{
    private readonly Subscriptions _subscriptions = new();
    private string _currentOverrideId = "";
    private int _request;

    /// <summary>None while levels have their usual look.</summary>
    public SceneObject? Current { get; private set; }

    public Task InitializeAsync()
    {
        _subscriptions.On<LevelPreAttemptSignal>(() => TryOverrideBackground(gameState.GameState).Forget());
        // Other modes announce no attempt, and must not inherit the background.
        _subscriptions.On(SignalBus.Get<GameStateChangedSignal>(), (_, to) =>
        {
            if (to is not (GameState.NORMALSEQUENCE or GameState.LOBBY))
                Release();
        });
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Dispose();
        Release();
        return Task.CompletedTask;
    }

    public async Task TryOverrideBackground(GameState state)
    {
        var isNormal = state == GameState.NORMALSEQUENCE;
        if (isNormal && backgrounds.ContainsEventId(_currentOverrideId))
            return;

        Release();
        if (!isNormal || backgrounds.GetMostPriorityBackground() is not ({ } background, var id))
            return;

        _currentOverrideId = id;
        var request = _request;
        var loaded = await assets.InstantiateAsync(background, new("BackGroundManager"));
        if (request != _request)
            assets.Release(loaded.Result);
        else if (loaded.IsSuccessful)
            Show(loaded.Result!);
        else
            _currentOverrideId = "";
    }

    // It may arrive when the level is in sight already.
    private void Show(SceneObject background)
    {
        Current = background;
        scenery.SetBackground(background.Get<BackdropScenery>());
        background.Get<BackGroundController>()?.Initialize(initial: false);
    }

    // A background that is still loading is dropped when it arrives.
    private void Release()
    {
        if (Current.Exists())
            assets.Release(Current);
        (Current, _currentOverrideId) = (null, "");
        scenery.SetBackground(null);
        _request++;
    }
}

[RootInstaller]
public sealed class EventBackgroundInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<EventBackgroundManager>().AsInterfacesAndSelf();
}
