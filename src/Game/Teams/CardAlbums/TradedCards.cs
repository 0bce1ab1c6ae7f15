using Oravine.Game.Base.Common;

namespace Oravine.Game.Teams.CardAlbums;

public enum CardType
{
    Common = 0,
    Rare = 1,
}

/// <summary>What trading needs to know of a card.</summary>
public sealed class CardViewData
{
    public string Id { get; set; } = "";

    public int Rarity { get; set; }

    public CardType Type { get; set; }

    public bool Tradable { get; set; }

    public int Amount { get; set; }

    internal string TypeName => Type == CardType.Rare ? "rare" : "common";
}

public sealed class SendCardsBaseAnalyticsSignal : Signal<BaseCardEventPayload>;

public sealed record BaseCardEventPayload(string Name, Dictionary<string, object?>? ExtraParams);
