namespace Oravine.Game.Base.Analytics;

/// <summary>The bundle with lives that was offered beside those for coins.</summary>
public sealed record RefillBundleOffer(string Currency, float Price, float DollarEquivalent);
