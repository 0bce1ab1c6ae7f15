using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Tutorials.Flow;

namespace Oravine.Game.Events.MiniGames.Tutorials;

/// <summary>What the picking game's tutorial begins with.</summary>
public sealed record PickingGameShowTutorialPayload : MiniGameShowTutorialPayload;

public sealed class PickingGameShowTutorialSignal : Signal<PickingGameShowTutorialPayload>;

/// <summary>A further step for the chain.</summary>
public sealed class AddPickingGameActionSignal : Signal<SequenceKind, IAction>;

/// <summary>The running step asks for its canvas.</summary>
public sealed class TriggerPickingGameTutorialCanvasSignal : Signal<IAsset>;

/// <summary>The game's own screen is ready for its part of the tutorial.</summary>
public sealed class PickingGameInnerTutorialStartedSignal : Signal;

/// <summary>The game whose event id is the key is to show its rules.</summary>
public sealed class PickingGameShowInfoTutorialSignal : IdentitySignal<string>;

/// <summary>The running step is done.</summary>
public sealed class PickingGameTutorialStepShownSignal : Signal;

/// <summary>One canvas of the picking game's tutorial.</summary>
public sealed class PickingGameShowTutorialGameAction(int priority, string step, IAsset? asset, string eventId)
    : TutorialStepAction(priority, eventId)
{
    protected override bool CanShow => step.Length > 0 && asset != null;

    protected override void Show()
    {
        Subscriptions.On<PickingGameTutorialStepShownSignal>(() => End(isDone: true));
        SignalBus.Get<TriggerPickingGameTutorialCanvasSignal>().Invoke(asset!);
        if (!IsOver)
            SignalBus.Get<MiniGameTutorialStepImpression>().Invoke(TutorialId, step);
    }
}
