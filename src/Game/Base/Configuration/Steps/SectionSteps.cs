namespace Oravine.Game.Base.Configuration.Steps;

/// <summary>Hands the sections of a document to their owners. The four kinds of step differ in what an absent section means.</summary>
public sealed class SectionSteps : OrderedSteps<GameConfig>
{
    /// <summary>The owner is told that it is absent.</summary>
    public void Optional<T>(int order, string section, Action<T?> apply)
    {
        if (GameConfigSections.ByName.GetValueOrDefault(section) is not { } member || member.PropertyType != typeof(T))
            throw new ArgumentException($"There is no section \"{section}\" of the type {typeof(T).Name}", nameof(section));

        Add(order, section, config => apply((T?)member.GetValue(config)));
    }

    /// <summary>The owner gets an empty one in its place.</summary>
    public void Whole<T>(int order, string section, Action<T> apply) where T : class, new() =>
        Optional<T>(order, section, value => apply(value ?? new()));

    /// <summary>The step fails without it.</summary>
    public void Required<T>(int order, string section, Action<T> apply) where T : class =>
        Optional<T>(order, section, value => apply(value ?? throw new InvalidDataException("the section is missing")));

    /// <summary>The step is skipped without it.</summary>
    public void WhenPresent<T>(int order, string section, Action<T> apply) where T : class => Optional<T>(order, section, value =>
    {
        if (value != null)
            apply(value);
    });
}
