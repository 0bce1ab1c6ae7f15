using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;

namespace Oravine.Game.Events.Tournaments.Tutorials;

/// <summary>The first step of a streak quest's tutorial, and where it is to run.</summary>
public sealed record StartStreakQuestFtueSignalPayload(string EventId, string EventSubType, SequenceKind SequenceKind, IAction FirstAction, int OverridePriority);

public sealed class StartStreakQuestFtueSignal : Signal<StartStreakQuestFtueSignalPayload>;

/// <summary>A further step. It must end when it is interrupted, which is how it learns that its canvas failed.</summary>
public sealed class AddStreakTutorialAction : Signal<SequenceKind, IAction>;

/// <summary>The running step asks for its canvas.</summary>
public sealed class TriggerStreakQuestTutorialCanvasSignal : Signal<IAsset?>;

/// <summary>The player has done the step in the lobby.</summary>
public sealed class CrocFirstStepTutorialCompletedSignal : Signal;

/// <summary>A step of the tutorial was shown or done.</summary>
public sealed record TournamentFtueAnalyticTriggerPayload(
    string EventId, TournamentAnalyticTriggerType TriggerType, int StepIndex, string StepDescription, string ImpressionSource)
    : TournamentAnalyticTriggerPayload(EventId, TriggerType, ImpressionSource);
