using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Tools.Gallery;

/// <summary>Tooltips above and below their targets, at the display's edges and larger than usual.</summary>
internal static class TooltipScenes
{
    [Template("tooltips")]
    private static SceneObject Tooltips()
    {
        var root = new Slot("Tooltips") { Inset = default, Content = [new Valley()] };
        // Below everything else, so that it begins when the interface stands.
        root.Add(new SceneObject { new Opener(() =>
        {
            Explain(new Tile("icons/chest") { Offset = new(-60, 1040) }, "No room above, so it hangs below");
            Explain(new Tile("icons/lock") { Offset = new(-440, 420) }, "Win 3 more levels to open this");
            Explain(new Tile("icons/crown") { Offset = new(450, 60) }, "The best player of the week wears it");
            Explain(new Tile("icons/star") { Offset = new(0, -320) }, "Star");
            Explain(new Tile("icons/gift") { Offset = new(120, -900) }, "Large", scale: 1.4f);
        }) });
        return root;

        void Explain(Tile tile, string text, float scale = 1)
        {
            root.Add(tile);
            var data = new GenericTextTooltipData(tile, "", text, 0.04f);
            if (scale != 1)
                data.OverrideTooltipScale(new(scale));
            ServiceLocator.Get<IPopupService>()!.ShowAsync<ITooltipData>(GenericTextTooltip.Asset, data).Forget();
        }
    }

    private sealed class Opener(Action open) : Component
    {
        protected override void OnStart() => open();
    }
}
