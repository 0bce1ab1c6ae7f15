namespace Oravine.Game.Teams.CardAlbums.Trading;

/// <summary>Which cards may go between teammates.</summary>
public static class CardsTeamTradingRules
{
    public static bool IsTradable(CardViewData? card) => card is { Tradable: true, Type: CardType.Common };

    public static bool CanRequest(CardViewData? card) => IsTradable(card) && card!.Amount == 0;

    /// <summary>The player keeps one copy.</summary>
    public static bool CanDonate(CardViewData? card) => IsTradable(card) && card!.Amount > 1;

    /// <summary>Another player's request is shown only to those who could fill it.</summary>
    public static bool IsRequestVisible(CardViewData? card, bool own) => own ? IsTradable(card) : CanDonate(card);

    /// <summary>Takes the donated copy out of the album. False when this gift has done so before.</summary>
    public static bool ApplyDonation(AlbumSeasonData season, string? cardId, string? giftId)
    {
        if (string.IsNullOrEmpty(cardId) || string.IsNullOrEmpty(giftId))
            throw new ArgumentException("A card and gift are required.");

        var donated = season.DonatedTeamGiftIds ??= [];
        if (donated.Contains(giftId))
            return false;
        if (!season.TakeCopy(cardId))
            throw new InvalidOperationException("The donated card is missing from the album.");

        donated.Add(giftId);
        return true;
    }
}
