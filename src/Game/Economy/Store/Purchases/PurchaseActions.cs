using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Store.Purchases;

/// <summary>What a caller has to do with its own purchase.</summary>
public sealed record PurchaseActions(string productId)
{
    /// <summary>How many coins the player was told to get; none where no number was shown.</summary>
    public int? PromisedCoins { get; init; }

    /// <summary>What the thanks list; none for the goods of the catalogue's product.</summary>
    public IReadOnlyList<GiftData>? Goods { get; init; }

    /// <summary>What the purchase's events tell beside the product. The purchase adds to it.</summary>
    public Dictionary<string, object?> AdditionalAnalyticParams { get; init; } = [];

    /// <summary>What the pop-up shows that thanks for the purchase.</summary>
    public Sprite? onSuccessSprite { get; init; }

    /// <summary>The place where the caller gives the player the goods. All that it changes is saved together.</summary>
    public Action? onPurchaseSuccessAction { get; init; }

    public Action? onPurchaseFailAction { get; init; }

    /// <summary>The player has read the thanks.</summary>
    public Action? onPurchaseCompletedScreenClosedAction { get; init; }
}

/// <summary>Why nothing was bought. The names are reported.</summary>
public enum PurchaseFailReason
{
    NoInternetConnection = 0,
    PurchasingUnavailable = 1,
    ExistingPurchasePending = 2,
    ProductUnavailable = 3,
    SignatureInvalid = 4,
    UserCancelled = 5,
    PaymentDeclined = 6,
    DuplicateTransaction = 7,
    InputReceiptMarshalError = 8,
    MalformedResponseError = 9,
    MarshalError = 10,
    InvalidPurchase = 11,
    RemoteTimeout = 12,
    Unknown = 13,
    StoreUnInitialized = 14,
}
