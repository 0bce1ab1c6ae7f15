/*
 * Sends expedition errors to the shared IErrorReporter, with the event id and the previous and
 * current state as they stand at the moment of the call. Callers of IExpeditionLogger pass just
 * the message; the compiler fills in their file and member.
 */
using System.Runtime.CompilerServices;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.States;

namespace Oravine.Game.Events.Expedition.Reports;

/// <summary>Takes the errors of a run.</summary>
public interface IExpeditionLogger
{
    void LogError(string errorMessage, [CallerFilePath] string callerFilePath = "", [CallerMemberName] string callerMemberName = "");
}

/// <summary>Says with every error in which event it happened and where the run stood.</summary>
public sealed class ExpeditionLogger(ExpeditionStateModel stateModel, IExpeditionEventModel eventModel, IErrorReporter errorReporter) : IExpeditionLogger
{
    /// <summary>
    /// The parameters carry no caller attributes here, so a call through the class itself has to
    /// pass both.
    /// </summary>
    public void LogError(string errorMessage, string callerFilePath, string callerMemberName) => errorReporter.ReportError(
        ReportLogTag.Expedition,
        Path.GetFileNameWithoutExtension(callerFilePath),
        callerMemberName,
        $"Tag: [EXPEDITION], Error: {errorMessage}, EventId: {eventModel.EventId}, "
            + $"PreviousState: {stateModel.PreviousState}, State: {stateModel.CurrentState}",
        "",
        ELogType.Error,
        ErrorSource.CUSTOM,
        callerFilePath,
        callerMemberName);
}
