using Newtonsoft.Json.Linq;

namespace Oravine.Game.Base.Kits.Assets;

/// <summary>A component of a template that takes values of its own from the look which has named the template.</summary>
public interface ILookReader
{
    /// <param name="values">The look's "values": outside input, and empty when it has none.</param>
    void Read(JObject values);
}
