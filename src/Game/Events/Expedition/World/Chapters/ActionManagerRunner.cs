using Oravine.Game.Events.Expedition.Host;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Reports;

namespace Oravine.Game.Events.Expedition.World.Chapters;

/// <summary>Evaluates the rules that interactions name, one after another.</summary>
public abstract class ExpeditionActionManagerRunner(IActionManager actionManager, IExpeditionHandledErrorLogger handledErrorLogger) : IExpeditionActionManagerRunner
{
    public Task TryToEvaluateRulesByInteractionIdAsync(string interactionId) => EvaluateRulesAsync(GetRulesListFromInteractionOptions(interactionId));

    public Task TryToEvaluateRulesFromLastCompletedInteractionsAsync() => EvaluateRulesAsync(GetRulesListFromLastCompletedInteractions());

    protected abstract List<string> GetRulesListFromInteractionOptions(string interactionId);

    protected abstract List<string> GetRulesListFromLastCompletedInteractions();

    private async Task EvaluateRulesAsync(List<string> rules)
    {
        foreach (var rule in rules)
        {
            // A start without an end tells in the log which rule has failed.
            handledErrorLogger.TryTrackActionManagerRunnerLogError(rule, isEvaluationStart: true);
            await actionManager.EvaluateNestedRulesAsync(rule, null);
            handledErrorLogger.TryTrackActionManagerRunnerLogError(rule, isEvaluationStart: false);
        }
    }
}

public sealed class NonLinearExpeditionActionManagerRunner(
    IActionManager actionManager, IExpeditionHandledErrorLogger handledErrorLogger, INonLinearExpeditionInfoModel expeditionInfoModel)
    : ExpeditionActionManagerRunner(actionManager, handledErrorLogger)
{
    protected override List<string> GetRulesListFromInteractionOptions(string interactionId) =>
        expeditionInfoModel.GetInteractionDataById(interactionId) is { } data ? NonLinearInteractionClientOptionsHelper.TryGetActionManagerRuleNamesList(data) : [];

    protected override List<string> GetRulesListFromLastCompletedInteractions() =>
        [.. expeditionInfoModel.LastCompletedInteractions.SelectMany(GetRulesListFromInteractionOptions)];
}
