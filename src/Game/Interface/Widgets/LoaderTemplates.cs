namespace Oravine.Game.Interface.Widgets;

/// <summary>What stands in for a picture until it is there.</summary>
internal static class LoaderTemplates
{
    private const string Art = "icons/loading";

    [Template("UI/Loaders/DefaultLoader_UI")]
    private static SceneObject ForInterface() => new Slot("Loader")
    {
        Inset = default,
        Content = [new Picture(Art) { Content = [new LoadingCircle { PlaysOnEnable = true }, new ModestSize()] }],
    };

    [Template("UI/Loaders/DefaultLoader_SpriteRenderer")]
    private static SceneObject ForWorld() => new("Loader")
    {
        new SpriteRenderer(Pictures.Get(Art, 96)) { Size = new(0.5f) }, new LoadingCircle { PlaysOnEnable = true },
    };

    /// <summary>A third of the place, but on large ones no larger than on a card.</summary>
    private sealed class ModestSize : Component
    {
        protected override void OnEnable()
        {
            var own = (Element)Owner;
            own.Size = new(MathF.Min(120, MathF.Min(own.ParentRect.Width, own.ParentRect.Height) / 3));
        }
    }
}
