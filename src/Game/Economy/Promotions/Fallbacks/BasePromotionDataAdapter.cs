using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Economy.Promotions.Fallbacks;

/// <summary>The two promotions that the game can fill in by itself, as JSON in which the kind is left open.</summary>
public sealed class LocalPromotionJsonProvider
{
    public string BoostersData => field ??= File.ReadAllText(ContentFolder.File("settings/booster-promotion.json"));

    public string PreBoosterData => field ??= File.ReadAllText(ContentFolder.File("settings/pre-booster-promotion.json"));
}

/// <summary>The offers of one family of boosters, and their built-in pop-ups.</summary>
public abstract class BasePromotionDataAdapter(IConfigDefaultsService configDefaultsService)
{
    public const string PopupFolder = "PromotionFallbacks/";

    private const int DefaultPrice = 900;

    protected IConfigDefaultsService ConfigDefaults => configDefaultsService;

    protected abstract IEnumerable<Enum> Kinds { get; }

    /// <summary>Changes the first offer, and its first reward.</summary>
    public static PromotionResponse OverwritePriceAndAmount(PromotionResponse response, int price, int amount)
    {
        var offer = response.Data.Offers[0];
        offer.Payment = offer.Payment with { Price = price };
        FirstReward(response).Amount = amount;
        return response;
    }

    public abstract List<PromotionResponse> CreatePromotionsResponse();

    /// <summary>Gives each promotion that a booster's button opens the built-in pop-up of that booster.</summary>
    public void PatchDataForFallback(PromotionsResponse promotionsResponse)
    {
        foreach (var config in (promotionsResponse.Promotions ?? []).Select(promotion => promotion.Data))
        {
            foreach (var kind in Kinds.Where(kind => config.DisplayTriggers.Exists(trigger => trigger.Trigger == $"{kind}Button")))
                config.Theme = (config.Theme ?? new(null, null, null)) with { localPath = $"{PopupFolder}{kind}PurchasePopup" };
        }
    }

    protected static string LowerCase(Enum kind) => kind.ToString().ToLowerInvariant();

    protected PromotionResponse FillTemplate(string template, string placeholder, Enum kind, int amount)
    {
        var json = template.Replace($"{{{placeholder}_LOWERCASE}}", LowerCase(kind)).Replace($"{{{placeholder}_UPPERCASE}}", kind.ToString());
        var response = Json.Read<PromotionResponse>(json, Json.CamelCase) ?? throw new InvalidDataException($"The template for {kind} is empty");

        // A reward names its booster by number, and the placeholders give only names.
        ((GenericRewardData)FirstReward(response)).RewardType = Convert.ToInt32(kind);
        return OverwritePriceAndAmount(response, configDefaultsService.GetClientDefault($"{LowerCase(kind)}_default_price", DefaultPrice), amount);
    }

    private static IGenericRewardData FirstReward(PromotionResponse response) => (response.Data.Offers[0].Rewards ?? response.Data.Offers[0].LegacyRewards)!.Rewards[0];
}

public sealed class BoosterPromotionDataAdapter(IConfigDefaultsService configDefaultsService, LocalPromotionJsonProvider localPromotionJsonProvider)
    : BasePromotionDataAdapter(configDefaultsService)
{
    protected override IEnumerable<Enum> Kinds => Enum.GetValues<BoosterType>().Cast<Enum>();

    public override List<PromotionResponse> CreatePromotionsResponse() =>
    [
        .. Kinds.Select(kind => FillTemplate(
            localPromotionJsonProvider.BoostersData, "BOOSTER_KIND", kind, ConfigDefaults.GetClientDefault($"{LowerCase(kind)}-default-reward-amount", 1))),
    ];
}

public sealed class PreboosterPromotionDataAdapter(IConfigDefaultsService configDefaultsService, LocalPromotionJsonProvider localPromotionJsonProvider)
    : BasePromotionDataAdapter(configDefaultsService)
{
    protected override IEnumerable<Enum> Kinds => Enum.GetValues<PreBoosterKind>().Where(kind => kind != PreBoosterKind.None).Cast<Enum>();

    public override List<PromotionResponse> CreatePromotionsResponse() =>
        [.. Kinds.Select(kind => FillTemplate(localPromotionJsonProvider.PreBoosterData, "PRE_BOOSTER_KIND", kind, amount: 1))];
}
