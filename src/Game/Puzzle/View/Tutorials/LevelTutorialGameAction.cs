using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Tutorials;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Puzzle.View.Tutorials;

/// <summary>
/// Shows a tutorial over the level that it was queued in, and ends with it: however the tutorial ends, and at the
/// latest with the attempt, so that nothing is taught on another board or in the lobby.
/// </summary>
/// <remarks>It never counts as running: the queue waits for its end, and a cancel ends it at once.</remarks>
public abstract class LevelTutorialGameAction : GameAction
{
    private readonly Subscriptions _subscriptions = new();
    private readonly IAsset? _tutorialAsset;
    private IAssetManager _assets = null!;
    private IVedevIvuveController _puzzle = null!;
    private SceneObject? _tutorial;

    protected LevelTutorialGameAction(int priority, IAsset? tutorialAsset, string tutorialId) : base(priority)
    {
        (_tutorialAsset, TutorialId) = (tutorialAsset, tutorialId);
        _subscriptions
            .On(SignalBus.Get<VedevIvuveLevelUnloadSignal>(), Cancel)
            .On(SignalBus.Get<LevelAttemptClosedSignal>(), Cancel);
    }

    public string TutorialId { get; }

    [Inject]
    public void Inject(IAssetManager assets, IVedevIvuveController puzzle) => (_assets, _puzzle) = (assets, puzzle);

    public override void Run() => Show().Forget("Tutorial");

    public override string ToString() => $"[{GetType().Name}, priority: {Priority}, tutorial: {TutorialId}]";

    /// <summary>Loads the tutorial and puts it on the screen.</summary>
    protected virtual async Task<SceneObject?> Load() =>
        (await _assets.InstantiateAsync(_tutorialAsset, new(GetType().Name), UIContainer.Instance?.Owner)).Result;

    protected virtual void OnShown() { }

    protected virtual void OnHidden() { }

    protected override void Dispose()
    {
        _subscriptions.Clear();
        if (_tutorial is not { } tutorial)
            return;
        _tutorial = null;
        OnHidden();
        _assets.Release(tutorial);
    }

    private async Task Show()
    {
        // What is to be pointed at must stand still.
        while (_puzzle.LevelView?.IsArriving == true && !IsOver)
            await Wait.NextFrame();

        SceneObject? tutorial = null;
        try
        {
            tutorial = await Load();
        }
        catch (Exception error)
        {
            Logger?.Exception(error, "Tutorial");
        }

        // The level may have ended meanwhile.
        if (!IsOver && tutorial?.Get<TutorialController>() is { } controller)
        {
            _tutorial = tutorial;
            controller.Ended += OnEnded;
            OnShown();
            return;
        }

        _assets.Release(tutorial);
        if (!IsOver)
            Complete();
    }

    private void OnEnded()
    {
        if (!IsOver)
            Complete();
    }
}
