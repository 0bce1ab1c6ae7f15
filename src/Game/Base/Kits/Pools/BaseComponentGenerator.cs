using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Kits.Pools;

/// <summary>Builds a template anew at the root of the scene and gives the component that it is known by.</summary>
public class BaseComponentGenerator<T>(Func<SceneObject> template) : IGenerator<T> where T : Component
{
    public T Generate()
    {
        var copy = Stage.Add(template());
        return copy.Get<T>() ?? throw new InvalidOperationException($"'{copy.Name}' has no {typeof(T).Name}");
    }
}
