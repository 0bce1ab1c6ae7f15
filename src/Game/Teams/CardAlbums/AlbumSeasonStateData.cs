using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Teams.CardAlbums;

/// <summary>What the backend must know of a collection to draw a pack. The map is the season's own, not a copy.</summary>
public sealed record CardGenerationData(Dictionary<string, int>? CollectedCards, int OldCardSequence);

/// <summary>A season's state as one document. What is replicated are the records of <c>Balance</c>, not these.</summary>
public sealed class AlbumSeasonStateData
{
    public TradingStateData? Trading { get; set; }

    public CardsStateData? Cards { get; set; }

    public GenericRewardsData? PacksGrantedQueue { get; set; }

    public bool HasSeenFtue { get; set; }
}

public sealed record TradingStateData(TradingStateDataCards Cards);

public sealed record TradingStateDataCards(int Amount, long Day);

public sealed record CardsStateData(Dictionary<string, SeasonCardsStateData> Seasons);

/// <param name="NewCardCardsAgo">The copies that came since the last new card.</param>
public sealed record SeasonCardsStateData(int NewCardCardsAgo, Dictionary<string, int> CollectedCards);
