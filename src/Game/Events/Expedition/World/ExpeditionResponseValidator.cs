using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Reports;

namespace Oravine.Game.Events.Expedition.World;

/// <summary>The base of those who check an answer before anything is taken from it.</summary>
/// <typeparam name="TValidator">The checker itself, which the log names.</typeparam>
public abstract class ExpeditionResponseValidator<TValidator>(IExpeditionLogger logger)
{
    private const string LoggedFile = "Expedition/ExpeditionResponseValidator";

    protected SingleFailureValidationBuilder ValidationBuilder { get; } = new();

    protected bool Conclude()
    {
        var (isValid, error) = ValidationBuilder.GetValidationResult();
        if (!isValid)
            AddErrorLog(error);
        return isValid;
    }

    protected void AddErrorLog(string errorMessage) =>
        logger.LogError($"Failed {typeof(TValidator).Name} validation: {errorMessage}", LoggedFile, nameof(AddErrorLog));
}
