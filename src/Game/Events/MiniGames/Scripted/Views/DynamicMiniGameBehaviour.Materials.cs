/*
 * Lets the script set properties on a picture's material by way of a copy that belongs to the
 * view. The first change makes the copy and remembers the former material; later changes find the
 * copy in _componentMaterials.
 */
using Newtonsoft.Json.Linq;

namespace Oravine.Game.Events.MiniGames.Scripted.Views;

public sealed partial class DynamicMiniGameBehaviour
{
    // The view's own copies: a material may be shared with what is no business of the script.
    private readonly Dictionary<Picture, Material> _componentMaterials = [];

    private void SetComponentMaterial(string? key, string? property, string? kind, JToken? value)
    {
        var graphic = GetBinding<Picture>(key);
        // Checked before OwnMaterial is called, so an unknown property does not cause a copy to be
        // made.
        if (string.IsNullOrEmpty(property) || graphic.Material?.Has(property) != true)
            throw new ArgumentException("Unknown material property.");
        var properties = OwnMaterial(graphic).Properties;
        switch (kind)
        {
            case "float":
                properties.Set(property, ScriptValues.Float(value));
                break;
            case "color":
                properties.Set(property, ScriptValues.Color(value));
                break;
            case "vector":
                properties.Set(property, ScriptValues.Vector4(value));
                break;
            default:
                throw new ArgumentException("Unsupported material property kind.");
        }

        graphic.Rebuild();
    }

    private Material OwnMaterial(Picture graphic)
    {
        if (_componentMaterials.TryGetValue(graphic, out var own))
            return own;
        var former = graphic.Material!;
        own = former.Copy();
        // If OwnMaterialOf has already remembered that the picture had no material, that entry
        // stays and this one is ignored.
        RememberProperty(graphic, "material", () => () =>
        {
            if (graphic.Exists())
                graphic.Material = former;
        });
        _componentMaterials[graphic] = own;
        graphic.Material = own;
        return own;
    }
}
