using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;

namespace Oravine.Game.Home.Social.InvitePartner.Tutorials;

/// <summary>The player has done the step in the lobby.</summary>
public sealed class InvitePartnerLobbyTutorialCompletedSignal : Signal;

/// <summary>The player has done the step in the menu.</summary>
public sealed class InvitePartnerMenuTutorialCompletedSignal : Signal;

/// <summary>The player has done the last step in the event's pop-up.</summary>
public sealed class InvitePartnerPopUpTutorialCompletedSignal : Signal;

/// <summary>Ends the tutorial wherever it stands.</summary>
public sealed class InvitePartnerTutorialAbortSignal : Signal;

/// <summary>A step was cut short, so the steps after it make no sense.</summary>
public sealed class InvitePartnerTutorialCancelledSignal : Signal;

/// <summary>The running step asks for its canvas.</summary>
public sealed class TriggerInvitePartnerTutorialCanvasSignal : Signal<IAsset?>;

/// <param name="StepIndex">From 1.</param>
/// <param name="Started">Else the step was completed.</param>
public sealed record InvitePartnerTutorialStepData(string EventId, int StepIndex, string StepDescription, string ImpressionSource, bool Started);

public sealed class InvitePartnerTutorialStepSignal : Signal<InvitePartnerTutorialStepData>;
