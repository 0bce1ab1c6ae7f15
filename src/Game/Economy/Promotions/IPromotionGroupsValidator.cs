namespace Oravine.Game.Economy.Promotions;

/// <summary>Says which groups of offers count in the promotions of one type.</summary>
public interface IPromotionGroupsValidator
{
    string ValidatorEventType { get; }

    bool IsValid(OffersGroup group);
}

public sealed class DefaultPromotionGroupsValidator : IPromotionGroupsValidator
{
    public const string EventType = "default";

    public string ValidatorEventType => EventType;

    public bool IsValid(OffersGroup group) => true;
}

/// <summary>Finds the group validator that a feature has bound for its type of promotion.</summary>
public sealed class PromotionGroupValidatorProvider(IReadOnlyList<IPromotionGroupsValidator> validators)
{
    public IPromotionGroupsValidator GetValidator(string? eventType) =>
        validators.FirstOrDefault(validator => validator.ValidatorEventType == eventType)
        ?? validators.First(validator => validator.ValidatorEventType == DefaultPromotionGroupsValidator.EventType);
}
