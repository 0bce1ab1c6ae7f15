namespace Oravine.Game.Base.Configuration.Steps;

/// <summary>A key or a section of the configuration can't be used.</summary>
public sealed class ConfigurationException(string name, Exception cause) : Exception($"The configuration's \"{name}\" can't be used: {cause.Message}", cause);

/// <summary>Named steps that run in the order of their numbers, each of which is given only once.</summary>
public abstract class OrderedSteps<TSource>
{
    private readonly SortedList<int, (string Name, Action<TSource> Apply)> _steps = [];

    /// <summary>The keys or sections, in the order in which they are applied.</summary>
    public IEnumerable<string> Names => _steps.Values.Select(step => step.Name);

    /// <summary>The features share the numbers: one that is taken fails with the names of both steps.</summary>
    public void Add(int order, string name, Action<TSource> apply)
    {
        if (!_steps.TryAdd(order, (name, apply)))
            throw new ArgumentException($"The configuration steps \"{_steps[order].Name}\" and \"{name}\" both have the number {order}", nameof(order));
    }

    /// <summary>Stops at the first step that fails, with an error that names it.</summary>
    public void Run(TSource source)
    {
        foreach (var (name, apply) in _steps.Values)
        {
            try
            {
                apply(source);
            }
            catch (Exception e)
            {
                throw new ConfigurationException(name, e);
            }
        }
    }
}
