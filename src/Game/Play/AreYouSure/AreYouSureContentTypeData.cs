using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Play.AreYouSure.Achievements;

namespace Oravine.Game.Play.AreYouSure;

/// <summary>What a content needs to know.</summary>
public interface IAreYouSureContentTypeData;

/// <summary>The achievements that would be lost.</summary>
public sealed record AreYouSureContentTypeData(IReadOnlyList<IAreYouSureContentItem> ContentItems) : IAreYouSureContentTypeData
{
    /// <summary>A life would go with them.</summary>
    public bool CostsLife { get; init; }
}

/// <summary>The rewards that come with the revive.</summary>
public sealed record AreYouSureRewardsContentViewData(GenericRewardsData RewardsData) : IAreYouSureContentTypeData;

/// <summary>The offer to play on; there is one kind for each thing that stops a level.</summary>
public abstract record ReviveContentTypeData(GameState GameState, int ReviveSeconds) : IAreYouSureContentTypeData;

public sealed record OutOfSpaceContentTypeData(GameState GameState, int ReviveSeconds) : ReviveContentTypeData(GameState, ReviveSeconds);

public sealed record OutOfTimeContentTypeData(GameState GameState, int ReviveSeconds) : ReviveContentTypeData(GameState, ReviveSeconds);

public sealed record IceContentTypeData(GameState GameState, int ReviveSeconds) : ReviveContentTypeData(GameState, ReviveSeconds);

public sealed record WeightContentTypeData(GameState GameState, int ReviveSeconds) : ReviveContentTypeData(GameState, ReviveSeconds);

public sealed record ConeContentTypeData(GameState GameState, int ReviveSeconds) : ReviveContentTypeData(GameState, ReviveSeconds);

public sealed record LockedJellyContentTypeData(GameState GameState, int ReviveSeconds) : ReviveContentTypeData(GameState, ReviveSeconds);

public sealed record CupcakeTrayContentTypeData(GameState GameState, int ReviveSeconds) : ReviveContentTypeData(GameState, ReviveSeconds);

public sealed record CrateContentTypeData(GameState GameState, int ReviveSeconds) : ReviveContentTypeData(GameState, ReviveSeconds);

public sealed record NestedJellyContentTypeData(GameState GameState, int ReviveSeconds) : ReviveContentTypeData(GameState, ReviveSeconds);
