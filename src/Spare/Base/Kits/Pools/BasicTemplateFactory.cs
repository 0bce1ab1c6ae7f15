using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Kits.Pools;

/// <summary>Hands out copies of a template and takes them back. Ten stand ready from the start.</summary>
public class BasicTemplateFactory<T>(Func<SceneObject> template) where T : Component
{
    private const int InitialSize = 10;

    private Pool<T>? _pool;

    public void Enable() => _pool = new(new BaseComponentGenerator<T>(template), InitialSize);

    public T Get() => Opened.Get();

    public void Return(T pooled) => Opened.Return(pooled);

    private Pool<T> Opened => _pool ?? throw new InvalidOperationException("The factory isn't enabled");
}
