using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;

namespace Oravine.Game.Teams.CardAlbums.Tutorials;

/// <summary>An album's wish for its tutorial.</summary>
/// <param name="FeatureUnlockSequence">The album's own pop-ups, behind which the steps run.</param>
/// <param name="TutorialAssets">The canvases, in the order of the ids.</param>
/// <param name="EventFtueStateKey">The name under which the tutorial is stored as shown.</param>
public sealed record ShowAlbumFtuePayload(
    ActionSequence FeatureUnlockSequence, int Priority, IReadOnlyList<string>? TutorialIds, IReadOnlyList<IAsset>? TutorialAssets, string EventFtueStateKey);

public sealed class ShowAlbumFtueSignal : Signal<ShowAlbumFtuePayload>;

/// <summary>The album's event has ended.</summary>
public sealed class CardsCancelFtueSignal : Signal;

public sealed class CardsTutorialStartedSignal : Signal;

/// <summary>The tutorial is over, completed or not.</summary>
public sealed class CardsTutorialFinishedSignal : Signal;

/// <summary>A step of the album's tutorial, as reports name it.</summary>
public sealed record CardsTutorialStepCompletePayload(int Step, string StepName);

public sealed class CardsTutorialStepCompletedSignal : Signal<CardsTutorialStepCompletePayload>;
