using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards;

/// <summary>These packs wait to be opened, each as often as its amount says.</summary>
public sealed class AddPackToQueueSignal : Signal<IEnumerable<GenericRewardPackData>, InventoryUpdatePayload>;

/// <summary>The pack of this name has been opened and waits no more.</summary>
public sealed class DequeuePackSignal : Signal<string>;

/// <summary>Cards that the player got. The pack's id and uuid are empty for cards that were a present.</summary>
public sealed record AddCardsToInventoryPayload(
    List<string> Cards, string PackId, string PackUuid, InventoryUpdatePayload? InventoryUpdatePayload, bool IsSilentClaim);

/// <summary>Cards for the album with this event id.</summary>
public sealed class AddCardsToInventorySignal : IdentitySignal<string, AddCardsToInventoryPayload>;

/// <summary>The pack with this id was opened without being shown.</summary>
public sealed class CardsSilentClaimedSignal : Signal<string>;
