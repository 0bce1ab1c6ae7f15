using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.PlayerData;

/// <summary>Lasting benefits of those who hold a season pass.</summary>
public enum PerkType
{
    IncreaseLivesRefillTo8 = 0,
    GoldenFrameAndName = 1,
    AdditionalTicketDailyPuzzle = 2,
}

/// <summary>Knows which perks the player holds. The signals tell only of changes, so ask here at the start.</summary>
public interface IPerksService : IService
{
    bool IsPerkActive(PerkType type);

    /// <param name="name">As a pass stores it, such as "goldenFrameAndName".</param>
    bool IsPerkActive(string name);

    bool TryGetPerkName(PerkType type, [NotNullWhen(true)] out string? name);

    bool TryGetPerkType(string name, out PerkType type);
}

/// <summary>Stored data that can grant perks, by their names.</summary>
public interface IPerksDataModel
{
    event Action<IReadOnlyList<string>>? OnPerksAdded;

    event Action<IReadOnlyList<string>>? OnPerksRemoved;

    bool IsPerkActive(string name);
}

public sealed class PerkActivatedSignal : IdentitySignal<PerkType>;

public sealed class PerkDeactivatedSignal : IdentitySignal<PerkType>;
