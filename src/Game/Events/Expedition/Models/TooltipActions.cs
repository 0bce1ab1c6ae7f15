/*
 * Describes what a tooltip's button is to do, as one record for each kind of action. A record
 * fixes its own ActionType, so a reader can branch on the type and then cast to the matching
 * record for further data. None has no record of its own.
 */
namespace Oravine.Game.Events.Expedition.Models;

/// <summary>What the button of an item's tooltip does.</summary>
public enum ExpeditionTooltipActionType { None = 0, NotEnoughCurrency = 1, Interaction = 2, Teleport = 3 }

public interface IExpeditionTooltipActionData
{
    ExpeditionTooltipActionType ActionType { get; }

    string InteractionId { get; }
}

public sealed record ExpeditionTooltipInteractionActionData(string InteractionId) : IExpeditionTooltipActionData
{
    public ExpeditionTooltipActionType ActionType => ExpeditionTooltipActionType.Interaction;
}

/// <summary>
/// Carries the currency's names besides the interaction, which the other actions do without.
/// </summary>
public sealed record ExpeditionTooltipNotEnoughCurrencyActionData(
    string CurrencyName, string InteractionType, string CurrencyFullName, string InteractionId) : IExpeditionTooltipActionData
{
    public ExpeditionTooltipActionType ActionType => ExpeditionTooltipActionType.NotEnoughCurrency;
}

public sealed record ExpeditionTooltipTeleportActionData(string InteractionId) : IExpeditionTooltipActionData
{
    public ExpeditionTooltipActionType ActionType => ExpeditionTooltipActionType.Teleport;
}
