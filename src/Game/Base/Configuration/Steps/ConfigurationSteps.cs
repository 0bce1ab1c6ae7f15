using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Configuration.Steps;

/// <summary>The configuration steps of all features.</summary>
public sealed class ConfigurationSteps(Container container)
{
    private static readonly Type[] Types = [.. ReflectionUtility.GetImplementingTypes(typeof(IConfigurationSteps))];

    // Built on first use: features' services may themselves ask for the resolver that holds this.
    public IReadOnlyList<IConfigurationSteps> Features => field ??= [.. Types.Select(type => (IConfigurationSteps)container.Create(type))];

    public KeySteps Keys => field ??= Gather<KeySteps>((feature, keys) => feature.AddKeys(keys));

    public SectionSteps AdminOnly => field ??= Gather<SectionSteps>((feature, sections) => feature.AddAdminOnly(sections));

    public SectionSteps Resolved => field ??= Gather<SectionSteps>((feature, sections) => feature.AddResolved(sections));

    private TSteps Gather<TSteps>(Action<IConfigurationSteps, TSteps> add) where TSteps : new()
    {
        var steps = new TSteps();
        foreach (var feature in Features)
            add(feature, steps);
        return steps;
    }
}
