using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Events.MiniGames.Tutorials;
using Oravine.Game.Interface.Tutorials.Flow;

namespace Oravine.Game.Events.Merge.Tutorials;

/// <summary>What the merge chain's tutorial begins with.</summary>
public sealed record MergeChainGameShowTutorialPayload : MiniGameShowTutorialPayload;

public sealed class MergeChainGameShowTutorialSignal : Signal<MergeChainGameShowTutorialPayload>;

/// <summary>A further step for the chain.</summary>
public sealed class AddMergeChainGameActionSignal : Signal<SequenceKind, IAction>;

/// <summary>The running step asks for its canvas: the canvas, and the step's name.</summary>
public sealed class TriggerMergeChainGameTutorialCanvasSignal : Signal<IAsset, string>;

/// <summary>The board has begun to teach dragging.</summary>
public sealed class MergeChainGameInnerTutorialStartedSignal : Signal;

/// <summary>The player has skipped the board's lesson in dragging.</summary>
public sealed class MergeChainGameInnerTutorialSkipSignal : Signal;

/// <summary>Two items of the board have become one.</summary>
public sealed class MergeChainGameItemsMergedSignal : Signal;

/// <summary>A producer has taken in an item of the board.</summary>
public sealed class MergeChainGameProducerFedSignal : Signal;

public sealed class MergeChainCloseRewardMapSignal : Signal;

/// <summary>The running step is done.</summary>
public sealed class MergeChainGameTutorialStepShownSignal : Signal;

/// <summary>One canvas of the merge chain's tutorial. The lobby can't be swiped meanwhile.</summary>
public sealed class MergeChainGameShowTutorialGameAction(int priority, string step, IAsset? asset, string eventId)
    : TutorialStepAction(priority, eventId)
{
    protected override bool CanShow => step.Length > 0 && asset != null;

    protected override void Show()
    {
        Subscriptions.On<MergeChainGameTutorialStepShownSignal>(() => End(isDone: true));

        // Before the canvas is asked for: one that fails at once ends the step inside that call.
        SignalBus.Get<UpdateSwipeMenuEnableStatusSignal>().Invoke(false);
        SignalBus.Get<TriggerMergeChainGameTutorialCanvasSignal>().Invoke(asset!, step);
    }

    protected override void OnEnded(bool isDone) => SignalBus.Get<UpdateSwipeMenuEnableStatusSignal>().Invoke(true);
}
