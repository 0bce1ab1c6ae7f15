using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.VanityIsland;

/// <param name="source">Why the store opens.</param>
/// <param name="lastItemClicked">What it is to show first.</param>
public sealed record VanityIslandOpenShopSignalPayload(string source, string? lastItemClicked = null);

public sealed record VanityIslandShopOpenedSignalPayload(VanityIslandViewData ViewData, string? Source);

/// <param name="Type">Which button.</param>
public sealed record VanityIslandBadgeClickedSignalPayload(VanityIslandViewData ViewData, string Type);

public sealed record VanityIslandStageCompletedPayload(VanityIslandViewData ViewData, VanityIslandSectionViewData SectionViewData, int SectionIndex);

public sealed record ItemPurchasePopupClosedSignalPayload(bool IsItemPurchased);

/// <param name="Holder">Where the pop-up is to stand.</param>
public sealed record OpenItemPurchasePopupSignalPayload(
    SceneObject Holder, string TitleLocalizationKey, VanityIslandViewData IslandViewData, VanityIslandItemViewData ItemViewData);

/// <summary>The backend has activated the season.</summary>
public sealed class VanityIslandLiveOpActivatedSignal : Signal<VanityIslandViewData>;

public sealed class VanityIslandBadgeShownSignal : Signal<VanityIslandViewData>;

public sealed class VanityIslandBadgeClickedSignal : Signal<VanityIslandBadgeClickedSignalPayload>;

/// <summary>The player wants to the island; tells from where.</summary>
public sealed class VanityIslandEnterIslandSignal : Signal<string>;

public sealed class VanityIslandVanityShownSignal : Signal<VanityIslandViewData>;

public sealed class VanityIslandOpenShopSignal : Signal<VanityIslandOpenShopSignalPayload>;

public sealed class VanityIslandShopOpenedSignal : Signal<VanityIslandShopOpenedSignalPayload>;

public sealed class VanityIslandShopItemClickedSignal : Signal<VanityIslandViewData, VanityIslandItemViewData>;

/// <summary>The island is to show something of this name, and whether the store asks for it.</summary>
public sealed class VanityIslandPreviewItemSignal : Signal<string, bool>;

public sealed class VanityIslandCloseStoreSignal : Signal;

public sealed class VanityIslandOpenItemPurchasePopupSignal : Signal<OpenItemPurchasePopupSignalPayload>;

public sealed class VanityIslandPlacePopupOpenedSignal : Signal<VanityIslandViewData, VanityIslandItemViewData>;

/// <summary>The player wants to build something of this name.</summary>
public sealed class VanityIslandItemPurchaseClickedSignal : Signal<string>;

public sealed class VanityIslandPlacePopupClickedSignal : Signal<VanityIslandViewData, VanityIslandItemViewData>;

public sealed class VanityIslandOutOfTokensSignal : Signal<VanityIslandViewData, VanityIslandItemViewData>;

/// <summary>So many tokens were spent in the season of this id.</summary>
public sealed class VanityIslandSpentTokensSignal : Signal<string, int>;

public sealed class VanityIslandItemPlacedSignal : Signal<VanityIslandViewData, VanityIslandItemViewData>;

/// <summary>What was to be built, and whether it was.</summary>
public sealed class VanityIslandItemPurchaseFinishedSignal : Signal<string, bool>;

public sealed class VanityIslandPlacePopupClosedSignal : Signal<VanityIslandViewData, VanityIslandItemViewData>;

public sealed class VanityIslandItemPurchasePopupClosedSignal : Signal<ItemPurchasePopupClosedSignalPayload>;

public sealed class VanityIslandStageCompletedSignal : Signal<VanityIslandStageCompletedPayload>;

public sealed class VanityIslandStageStartedSignal : Signal<VanityIslandViewData, VanityIslandSectionViewData>;

/// <summary>The store has let a stage's reward fly.</summary>
public sealed class VanityIslandSectionClaimRewardsPlayedSignal : Signal<VanityIslandSectionViewData>;

/// <summary>The store has opened a new stage, whose plans the island may show.</summary>
public sealed class VanityIslandVisualStageStartedSignal : Signal<VanityIslandSectionViewData>;

/// <summary>The store has shown that everything is built.</summary>
public sealed class VanityIslandOnCompleteAllItemsSignal : Signal;

public sealed class VanityIslandShowCompletionPopupSignal : Signal;

public sealed class VanityIslandCompletionPopupClosedSignal : Signal;

/// <summary>Whether the counters of tokens are to be seen.</summary>
public sealed class VanityIslandCurrencyVisibleToggleSignal : Signal<bool>;

/// <summary>Somebody locks the island's controls (false), or gives them back.</summary>
public sealed class VanityIslandLockUIToggleSignal : Signal<object, bool>;

/// <summary>The player wants back to the lobby.</summary>
public sealed class VanityIslandExitVanitySignal : Signal;

/// <summary>The island's views are to close.</summary>
public sealed class VanityIslandCloseVanitySignal : Signal;

/// <summary>A gift of so many tokens, and whether they wait to be shown.</summary>
public sealed class VanityIslandGiftTokensSignal : Signal<int, bool>;

/// <summary>The lobby's badge is to collect so many tokens.</summary>
public sealed class VanityIslandStartTokensCollectionSignal : Signal<int>;

/// <summary>So many tokens have reached the badge.</summary>
public sealed class VanityIslandTokensCollectedSignal : Signal<int>;

public sealed class VanityIslandTokensTextAnimationCompletedSignal : Signal;

public sealed class VanityIslandStoreSetVisibleSignal : Signal;
