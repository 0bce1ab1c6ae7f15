using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Progress;

namespace Oravine.Game.Events.Expedition.Ftue;

/// <summary>Leads the player through the first run.</summary>
public interface IExpeditionFtueController
{
    /// <summary>The lessons are set up for this event.</summary>
    bool Initialized { get; }

    bool IsFtueEnabled { get; }

    /// <summary>Whoever gets no lessons is at least shown what the expedition is.</summary>
    bool IsInfoPopupFlowEnabled { get; }

    /// <summary>False while a lesson opens the first tooltip itself.</summary>
    bool AutoOpenToolTipAllowed { get; }

    /// <summary>The player knows what to do without the expedition's currency.</summary>
    bool IsFtueOOECStepCompleted();

    bool IsHudBaseEnabled();

    bool IsProgressBarEnabled();

    /// <summary>The introduction's own fog is still wanted.</summary>
    bool IsIntroFogEnabled();

    /// <summary>Finds out whether this player gets lessons in this event, and sets them up.</summary>
    Task InitializeAsync(ExpeditionLiveOpData expeditionData, IExpeditionPlayerDataModel playerDataModel, CancellationToken ct);

    /// <summary>Goes on with the first step that is not done; does nothing unless the lessons are set up.</summary>
    Task StartFtueFlow();
}

/// <summary>Tells the lobby that it holds a first-time lesson, which is no animation to wait for.</summary>
public interface IFtueSequenceController
{
    bool IsFtueSequenceRunning { get; set; }
}

public sealed class FtueSequenceController : IFtueSequenceController
{
    public bool IsFtueSequenceRunning { get; set; }
}
