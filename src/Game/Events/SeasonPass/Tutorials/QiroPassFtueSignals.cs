using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;

namespace Oravine.Game.Events.SeasonPass.Tutorials;

/// <summary>The pass that asks for its tutorial, and the canvas that came with it.</summary>
/// <param name="Source">How its pop-up was opened.</param>
public sealed record QiroPassFtueData(string EventId, string EventType, string EventSubType, string Source, IAsset? FtueAsset);

public sealed class ShowQiroPassFtueSignal : Signal<QiroPassFtueData>;

/// <summary>The pop-up was closed during the tutorial of this id, which counts as seen then.</summary>
public sealed class QiroPassFtueInstaCompleteSignal : Signal<string>;

/// <summary>A step of the pass's tutorial, as reports name it.</summary>
public sealed record StepFtuePayload(string EventId, string EventType, string EventSubType, string StepName, int StepIndex);

public sealed class QiroPassStepFtueStartedSignal : Signal<StepFtuePayload>;

/// <summary>The player has done a step.</summary>
public sealed class QiroPassFtueStepSignal : Signal<StepFtuePayload>;

public sealed class QiroPassFtueStepImpressionSignal : Signal<StepFtuePayload>;

/// <summary>Whether the track in the pass's pop-up may be dragged.</summary>
public sealed class SetIsDragEnableSignal : Signal<bool>;
