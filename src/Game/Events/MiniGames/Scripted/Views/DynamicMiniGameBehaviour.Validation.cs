/*
 * Checks a view's template before it is bound: Bind collects these messages and throws them joined
 * if there are any. View bindings get a message for each kind of fault, while scenarios, inputs
 * and prefabs share Check, which repeats one message per faulty entry. The checks run lazily, as
 * the caller enumerates.
 */
namespace Oravine.Game.Events.MiniGames.Scripted.Views;

public sealed partial class DynamicMiniGameBehaviour
{
    /// <summary>What is wrong with the template's lists; nothing for a sound view.</summary>
    public IEnumerable<string> ValidationErrors()
    {
        if (string.IsNullOrWhiteSpace(Controller))
            yield return "Missing script controller name.";
        var names = new HashSet<string>();
        foreach (var binding in Bindings)
        {
            // The tests form a chain, so a binding yields one message at most. With two sound
            // bindings named "a", the second is reported as a duplicate and its type is not looked
            // at.
            if (binding == null || string.IsNullOrWhiteSpace(binding.Name) || !IsThere(binding.Target))
                yield return "Every view binding needs a name and target.";
            else if (!names.Add(binding.Name))
                yield return $"Duplicate view binding: {binding.Name}";
            else if (binding.Target is not (SceneObject or Component or Sprite or AudioClip or TextStyle or Material or Mesh))
                yield return $"Unsupported binding type: {binding.Target!.GetType().Name}";
        }

        foreach (var error in Check(Scenarios, binding => (binding?.Name, binding?.Scenario), "Scenarios require unique names and assigned references."))
            yield return error;
        foreach (var error in Check(Inputs, binding => (binding?.Name, binding?.Target), "Inputs require unique names and assigned targets."))
            yield return error;
        foreach (var error in Check(SpawnPrefabs, binding => (binding?.Name, binding?.Prefab), "Spawn prefabs require unique names and assigned prefabs."))
            yield return error;
    }

    /// <summary>
    /// The read function is handed null entries too, so it must tolerate them and return a null
    /// name or target.
    /// </summary>
    private static IEnumerable<string> Check<T>(IEnumerable<T> entries, Func<T, (string? Name, object? Target)> read, string error)
    {
        var names = new HashSet<string>();
        foreach (var entry in entries)
        {
            var (name, target) = read(entry);
            // The name is added last, so an entry without a target does not claim it. Names differ
            // by case: "Play" and "play" may stand together.
            if (string.IsNullOrWhiteSpace(name) || !IsThere(target) || !names.Add(name))
                yield return error;
        }
    }

    /// <summary>Given, and not destroyed.</summary>
    private static bool IsThere(object? target) => target switch
    {
        null => false,
        SceneObject sceneObject => sceneObject.Exists(),
        Component component => component.Exists(),
        DeviceResource resource => !resource.IsDisposed,
        _ => true,
    };
}
