using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Teams.CardAlbums;

/// <summary>An album as its views see it. Only the <see cref="AlbumProgressionController"/> keeps it up to date.</summary>
public sealed class AlbumViewData(string id = "") : ITimeData
{
    public GenericRewardsData? Prize { get; set; }

    /// <summary>By their ids, in the order of the document.</summary>
    public Dictionary<string, SetViewData> SetsData { get; } = [];

    public int SubEventIndex { get; set; }

    public BindableProperty<TimeSpan> TimeLeft { get; set; } = new();

    public bool BadgeIndicatorEnabled { get; set; }

    public string Id { get; set; } = id;

    public int Priority { get; set; }

    public BindableProperty<int> UniqueCollectedCardsAmount { get; } = new();

    public int CardsToCollect { get; set; }

    public IEnumerable<CardViewData> Cards => SetsData.Values.SelectMany(each => each.CardsData.Values);

    public List<SetViewData> SetsInOrder() => [.. SetsData.Values.OrderBy(set => set.Position)];

    public SetViewData? SetOf(string? cardId) => cardId == null ? null : SetsData.Values.FirstOrDefault(set => set.CardsData.ContainsKey(cardId));
}

public sealed class SetViewData
{
    public GenericRewardsData? Rewards { get; set; }

    public int Position { get; set; }

    public string SetId { get; set; } = "";

    public Dictionary<string, CardViewData> CardsData { get; set; } = [];

    public BindableProperty<int> NewCardsAmount { get; } = new();

    /// <summary>How many of its cards the player has, however often.</summary>
    public BindableProperty<int> CollectedCards { get; } = new();

    public IAsset? SetComponentAsset { get; set; }

    public string LocalizationKey { get; set; } = "";

    public Color SetColor { get; set; }

    public bool IsComplete => CollectedCards.Value >= CardsData.Count;

    public List<CardViewData> CardsInOrder() => [.. CardsData.Values.OrderBy(card => card.Position)];
}

public sealed class CardViewData
{
    public int Rarity { get; set; }

    public int Position { get; set; }

    public CardType Type { get; set; }

    public bool IsExists { get; set; }

    public bool Tradable { get; set; }

    public IAsset? Asset { get; set; }

    public string LocalizationKey { get; set; } = "";

    public int Amount { get; set; }

    public BindableProperty<bool> IsNew { get; private set; } = new();

    public string Id { get; set; } = "";

    /// <summary>The type as reports write it.</summary>
    internal string TypeName => Type == CardType.Rare ? "rare" : "common";

    /// <summary>A copy whose new mark is its own.</summary>
    public CardViewData Copy()
    {
        var copy = (CardViewData)MemberwiseClone();
        copy.IsNew = new() { Value = IsNew.Value };
        return copy;
    }
}

/// <summary>The colours of an album's sets, which its theme brings as settings.</summary>
public sealed class SeasonalAlbumSetsColorsRegistry
{
    /// <summary>Such as "#49B4FF".</summary>
    [JsonProperty("setColors")]
    public List<string> SetColors { get; init; } = [];

    /// <summary>After the last colour the list begins again; a negative index has none.</summary>
    public Color GetSetColor(int index) => SetColors.Count > 0 && index % SetColors.Count is >= 0 and var place ? Color.Hex(SetColors[place]) : default;
}
