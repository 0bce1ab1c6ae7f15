using Oravine.Game.Base.Common;

namespace Oravine.Game.Teams.CardAlbums.Trading;

/// <summary>Describes a trade of a card for reports. The same fields go to the backend with requests and gifts.</summary>
public static class CardTradingAnalytics
{
    /// <param name="setId">Without one, a card named like "pond_card3" is taken to be of the set "pond".</param>
    public static Dictionary<string, object?> Properties(CardViewData? card, int remaining, string? requestId = null, string? setId = null)
    {
        Dictionary<string, object?> fields = new() { ["remained_cards_to_send"] = Math.Max(0, remaining) };
        if (!string.IsNullOrEmpty(requestId))
            fields["request_id"] = requestId;
        if (card == null)
            return fields;

        fields["card_id"] = card.Id;
        var endOfSet = card.Id.LastIndexOf("_card", StringComparison.Ordinal);
        if (!string.IsNullOrEmpty(setId) || endOfSet > 0)
            fields["set_id"] = setId ?? card.Id[..endOfSet];
        (fields["rarity"], fields["type"], fields["tradable_card_ind"]) = (card.Rarity, card.TypeName, card.Tradable ? 1 : 0);
        return fields;
    }

    public static void Action(string action, string source, CardViewData? card, int remaining, string reason = "none", string? requestId = null, string? pageName = null)
    {
        var fields = Properties(card, remaining, requestId);
        (fields["action"], fields["source"], fields["reason"]) = (action, source, reason);
        if (pageName != null)
            fields["page_name"] = pageName;
        Track("teams_cards_action_clicked", fields);
    }

    public static void Popup(string popup, string source, CardViewData? card, int remaining, string? requestId = null, int? amount = null, string? pageName = null)
    {
        var fields = Properties(card, remaining, requestId);
        (fields["popup_name"], fields["source"]) = (popup, source);
        if (amount != null)
            fields["amount"] = amount;
        if (pageName != null)
            fields["page_name"] = pageName;
        Track("teams_cards_popup_impression", fields);
    }

    public static void Track(string name, Dictionary<string, object?> values)
    {
        try
        {
            SignalBus.Get<SendCardsBaseAnalyticsSignal>().Invoke(new(name, values));
        }
        catch (Exception e)
        {
            // A report must never stop a trade.
            Log.Exception(e, "cards");
        }
    }
}
