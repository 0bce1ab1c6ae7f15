using Newtonsoft.Json.Linq;

namespace Oravine.Game.Base.Kits.Assets;

/// <summary>Writes the name that the look brings as its "title", a text's key.</summary>
public sealed class LookTitle(Label title) : Component, ILookReader
{
    public void Read(JObject values) => title.Text = Text.Of($"{values["title"]}");
}
