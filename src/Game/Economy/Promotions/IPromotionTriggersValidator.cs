using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Promotions;

/// <summary>Can keep the promotions of one type from showing themselves for a push or a trigger.</summary>
public interface IPromotionTriggersValidator
{
    string ValidatorEventType { get; }

    bool IsValid();
}

public sealed record PromotionTutorialAssetsAvailablePayload(string EventType, RemoteBundleHandle RemoteBundleHandle);

/// <summary>The bundle with the pictures of a promotion's tutorial has been downloaded.</summary>
public sealed class PromotionTutorialAssetsAvailableSignal : Signal<PromotionTutorialAssetsAvailablePayload>;
