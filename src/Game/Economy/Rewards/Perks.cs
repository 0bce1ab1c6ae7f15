using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards;

/// <summary>Lasting benefits of those who hold a season pass.</summary>
public enum PerkType
{
    IncreaseLivesRefillTo8 = 0,
    GoldenFrameAndName = 1,
    AdditionalTicketDailyPuzzle = 2,
}

public interface IPerksService
{
    bool IsPerkActive(PerkType type);
}

public sealed class PerkActivatedSignal : IdentitySignal<PerkType>;

public sealed class PerkDeactivatedSignal : IdentitySignal<PerkType>;
