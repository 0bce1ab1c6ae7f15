using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;

namespace Oravine.Game.Events.Merge.View;

/// <summary>Shows one merge board. It keeps no state of the game: all that it shows is what the rules say.</summary>
public sealed class MergeGameEngineViewController
{
    private readonly MergeGameAnimationScene _scene;
    private readonly MergeGameAnimationsController _animations;

    /// <param name="additionalBoardElements">What the game has put beside the board, by the places that the rules know it by.</param>
    /// <param name="cancellationToken">Ends with the screen.</param>
    /// <param name="boardPresentationToken">Ends when the game stops presenting the board.</param>
    /// <param name="onOutOfEnergy">May offer some.</param>
    public MergeGameEngineViewController(
        ILogger logger, IPool pool, IMergeGameEngineController engineController, MergeGameVisualsConfig mergeGameVisualsConfig,
        ItemSelectionInfoController? itemSelectionInfoController, IMultiplierProvider multiplierProvider, IMergeGameEngineCurrencyController currencyController,
        SceneObject boardParent, IReadOnlyDictionary<BoardElementPosition, BoardElement> additionalBoardElements, ViewAssetKeys assetKeys,
        bool isBoardScrollable, string tag, CancellationToken cancellationToken, CancellationToken boardPresentationToken, Action onOutOfEnergy,
        SceneObject? mainProducerTransform)
    {
        BoardViewController = new(
            logger, pool, engineController, itemSelectionInfoController, boardParent, mergeGameVisualsConfig, additionalBoardElements, assetKeys,
            isBoardScrollable, tag);
        _scene = new(logger, BoardViewController, mergeGameVisualsConfig, assetKeys, multiplierProvider, currencyController, onOutOfEnergy, mainProducerTransform)
        {
            CancellationToken = cancellationToken, BoardPresentationToken = boardPresentationToken,
        };
        _animations = new(_scene, tag);
        BoardScrollController = new(engineController, BoardViewController, _animations, boardPresentationToken);
    }

    public event Action? AnimationsStarted
    {
        add => _animations.AnimationsStarted += value;
        remove => _animations.AnimationsStarted -= value;
    }

    public event Action? AnimationsEnded
    {
        add => _animations.AnimationsEnded += value;
        remove => _animations.AnimationsEnded -= value;
    }

    public MergeGameBoardViewController BoardViewController { get; }

    public BoardScrollAnimationController BoardScrollController { get; }

    public bool IsAnimating => _animations.IsAnimating;

    public void Initialize()
    {
        BoardViewController.Initialize();
        _animations.Subscribe();
    }

    public void Deinitialize()
    {
        StopBoardScroll();
        BoardViewController.Deinitialize();
        _animations.Unsubscribe();
    }

    /// <summary>A scroll that is under way ends with its present row.</summary>
    public void StopBoardScroll() => BoardScrollController.Stop();

    /// <summary>Ends when the item that a producer is taking has reached it.</summary>
    public Task WaitForProducerConsumptionAsync() => _animations.WaitForProducerConsumptionAsync();

    public void SetQueueViewButtonTransform(SceneObject? transform) => _scene.QueueViewButtonTransform = transform;

    public void SetSecondaryProducerButtonTransform(SceneObject? transform) => _scene.SecondaryProducerButtonTransform = transform;

    public void SetSecondaryProducerFeedTarget(SceneObject? target) => _scene.SecondaryProducerFeedTarget = target;
}
