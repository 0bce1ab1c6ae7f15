using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;

namespace Oravine.Game.Events.MiniGames.Tutorials;

/// <summary>The tutorial of the mini-game whose event id is the key is due; the number is the priority of its actions.</summary>
public sealed class MiniGameShowTutorialSignal : IdentitySignal<string, int>;

/// <summary>The tutorial of the mini-game whose event id is the key counts as seen.</summary>
public sealed class MiniGameTutorialSeenSignal : IdentitySignal<string>;

/// <summary>For the reports of the mini-game whose event id is the key: the step that is shown.</summary>
public sealed class MiniGameTutorialStepImpression : IdentitySignal<string, string>;

/// <summary>For the reports of the mini-game whose event id is the key: the step that was done.</summary>
public sealed class MiniGameTutorialStepClicked : IdentitySignal<string, string>;

/// <summary>The first step of a mini-game's tutorial, and the canvases of all its steps by their keys.</summary>
public abstract record MiniGameShowTutorialPayload
{
    public required string EventId { get; init; }

    public string EventSubType { get; init; } = "";

    public required SequenceKind SequenceKind { get; init; }

    public required IAction StepAction { get; init; }

    public required IReadOnlyDictionary<string, IAsset> TutorialAssets { get; init; }

    public int OverridePriority { get; init; }
}
