using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.Currencies;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.Tooltips;

/// <summary>Says what a tooltip shows of an interaction, and of which type it is. No data stands for an interaction without one.</summary>
public interface IInteractionTooltipDataProvider
{
    /// <summary>For what the player can do now.</summary>
    /// <param name="onClickAction">Gets what the tapped button stands for.</param>
    (ExpeditionTooltipData? Data, ExpeditionTooltipType Type) GetInteractionTooltipDataForCurrentInteraction(
        string? selectedInteractionId, bool isAutoOpened, Action<IExpeditionTooltipActionData> onClickAction);

    /// <summary>For what can't be reached yet.</summary>
    (ExpeditionTooltipData? Data, ExpeditionTooltipType Type) GetInteractionTooltipDataForUpcomingInteraction(
        string? interactionId, Action onActionButtonClicked);
}

public sealed class NonLinearInteractionTooltipDataProvider(
    IStageProgressBarController stageProgressBarController, IExpeditionLogger logger, INonLinearExpeditionInfoModel infoModel,
    INonLinearExpeditionInventoryManager inventoryManager, IExpeditionInventoryModel inventoryModel, IExpeditionAnalyticsDataProvider analyticsDataProvider)
    : IInteractionTooltipDataProvider
{
    private const string TooltipSource = "NonLinearExpedition";

    public (ExpeditionTooltipData? Data, ExpeditionTooltipType Type) GetInteractionTooltipDataForCurrentInteraction(
        string? selectedInteractionId, bool isAutoOpened, Action<IExpeditionTooltipActionData> onClickAction)
    {
        if (infoModel.GetInteractionDataById(selectedInteractionId) is not { } interaction)
            return (null, ExpeditionTooltipType.WithoutTooltip);

        List<IDynamicUiComponentData> components = [];
        var type = interaction switch
        {
            { Type: InteractionTypes.TeleportGate } => AddGate(),
            { Type: InteractionTypes.Treasure } or { Cost: null or [] } => AddTreasure(),
            { Type: InteractionTypes.Obstacle or InteractionTypes.Upgradable } => AddObstacle(),
            { Type: InteractionTypes.ActivityObstacle or InteractionTypes.BonusGate } => AddActivityObstacle(),
            _ => ReportUnknown(interaction),
        };
        return (Describe(selectedInteractionId!, type, isAutoOpened, components), type);

        ExpeditionTooltipType AddGate()
        {
            AddButton(new ExpeditionTooltipTeleportActionData(selectedInteractionId!));
            return ExpeditionTooltipType.TeleportGate;
        }

        ExpeditionTooltipType AddTreasure()
        {
            if (interaction.Rewards?.Rewards is [var first, ..])
                components.Add(new DynamicUiRewardData(first));
            AddButton(new ExpeditionTooltipInteractionActionData(selectedInteractionId!));
            return ExpeditionTooltipType.InteractionCollect;
        }

        ExpeditionTooltipType AddObstacle()
        {
            var (cost, isEnough) = (interaction.Cost![0], inventoryManager.IsEnoughCurrencyForInteraction(selectedInteractionId!));
            components.Add(new DynamicUiCostData(cost.Name!, cost.Amount, isEnough));
            AddButton(isEnough
                ? new ExpeditionTooltipInteractionActionData(selectedInteractionId!)
                : Missing(inventoryModel.GenericCurrencyId, inventoryModel.FullGenericCurrencyName));
            if (infoModel.GetInteractionInfo(selectedInteractionId) is { ProgressTargetIndex: >= 2 } info)
                components.Add(new DynamicUiProgressBarData(new ProgressBarData { MissionPoints = info.ProgressIndex - 1, MissionTargetPoints = info.ProgressTargetIndex }));
            return ExpeditionTooltipType.InteractionObstacle;
        }

        ExpeditionTooltipType AddActivityObstacle()
        {
            var isEnoughOfAll = true;
            foreach (var cost in interaction.Cost!)
            {
                var owned = inventoryManager.GetCurrencyAmount(cost.Name!);
                var row = new DynamicUiCostData(cost.Name!, owned, cost.Amount, owned >= cost.Amount);
                if (!row.IsEnoughCurrency)
                    row.SetAction(() => onClickAction(Missing(cost.Name!, cost.Name!)));
                isEnoughOfAll &= row.IsEnoughCurrency;
                components.Add(row);
            }

            if (isEnoughOfAll)
                AddButton(new ExpeditionTooltipInteractionActionData(selectedInteractionId!), interaction.Type == InteractionTypes.BonusGate ? Text.Of("EXPEDITION_OPEN") : default(Text?));
            return ExpeditionTooltipType.ActivityObstacle;
        }

        void AddButton(IExpeditionTooltipActionData action, Text? label = null) => components.Add(new DynamicUiButtonData(() => onClickAction(action)) { Label = label });

        ExpeditionTooltipNotEnoughCurrencyActionData Missing(string currency, string fullName) => new(currency, interaction.Type!, fullName, selectedInteractionId!);
    }

    public (ExpeditionTooltipData? Data, ExpeditionTooltipType Type) GetInteractionTooltipDataForUpcomingInteraction(
        string? interactionId, Action onActionButtonClicked)
    {
        List<IDynamicUiComponentData> components = [];
        var type = ExpeditionTooltipType.WithoutTooltip;
        var interaction = infoModel.GetInteractionDataById(interactionId);
        if (interaction?.Type == InteractionTypes.Treasure)
        {
            type = ExpeditionTooltipType.RewardInfo;
            components.AddRange(interaction.Rewards?.Rewards.Select(reward => new DynamicUiRewardData(reward)) ?? []);
        }
        else if (interaction?.Type == InteractionTypes.CompletionGate && infoModel.NextAvailableInteractions.ContainsKey(interactionId!))
        {
            type = ExpeditionTooltipType.StageCompletion;
            if (stageProgressBarController.CurrentProgressData is { } progress)
                components.Add(new DynamicUiProgressBarData(progress));
            components.Add(new DynamicUiButtonData(onActionButtonClicked));
        }

        return components.Count == 0 ? (null, ExpeditionTooltipType.WithoutTooltip) : (Describe(interactionId!, type, isAutoOpened: false, components), type);
    }

    private ExpeditionTooltipType ReportUnknown(NonLinearInteractionData interaction)
    {
        logger.LogError($"There is no tooltip data for interaction {interaction.InteractionId} with type {interaction.Type}");
        return ExpeditionTooltipType.WithoutTooltip;
    }

    private ExpeditionTooltipData Describe(string interactionId, ExpeditionTooltipType type, bool isAutoOpened, List<IDynamicUiComponentData> components) =>
        new(TooltipSource, interactionId, components, new(analyticsDataProvider.GetInteractionTooltipProperties(interactionId, $"{type}", isAutoOpened)));
}
