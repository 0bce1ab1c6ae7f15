namespace Oravine.Game.Economy.Promotions;

/// <summary>Can keep the promotions of one type from showing themselves for a push or a trigger.</summary>
public interface IPromotionTriggersValidator
{
    string ValidatorEventType { get; }

    bool IsValid();
}

public sealed class DefaultPromotionTriggersValidator : IPromotionTriggersValidator
{
    public const string EventType = "default";

    public string ValidatorEventType => EventType;

    public bool IsValid() => true;
}

/// <summary>Finds the trigger validator that a feature has bound for its type of promotion.</summary>
public sealed class PromotionTriggersValidatorProvider(IReadOnlyList<IPromotionTriggersValidator> validators)
{
    public IPromotionTriggersValidator GetValidator(string? eventType) =>
        validators.FirstOrDefault(validator => validator.ValidatorEventType == eventType)
        ?? validators.First(validator => validator.ValidatorEventType == DefaultPromotionTriggersValidator.EventType);
}
