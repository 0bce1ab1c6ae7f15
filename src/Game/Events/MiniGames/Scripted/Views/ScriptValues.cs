/*
 * Converts between script JSON and engine values. The vector and colour readers build on Float, so
 * each component must be a finite number, and the Write overloads produce objects with the same
 * component names that those readers expect.
 */
using Newtonsoft.Json.Linq;

namespace Oravine.Game.Events.MiniGames.Scripted.Views;

/// <summary>Values as they cross between a script and the engine. What comes from the script is checked.</summary>
internal static class ScriptValues
{
    /// <summary>
    /// Numbers in text, such as "3", are refused. A number too large for a float, such as 1e39,
    /// becomes infinite in the cast and is refused too.
    /// </summary>
    public static float Float(JToken? token) => token is { Type: JTokenType.Integer or JTokenType.Float } && (float)token is var value && float.IsFinite(value)
        ? value
        : throw new ArgumentException("Expected a finite number.");

    /// <summary>
    /// 3.0 is refused because its token is a float. 2147483648 is an integer token but exceeds int,
    /// so the checked cast throws OverflowException instead of wrapping round.
    /// </summary>
    public static int Int(JToken? token) => token is { Type: JTokenType.Integer } ? checked((int)(long)token) : throw new ArgumentException("Expected an integer.");

    public static bool Bool(JToken? token) => token is { Type: JTokenType.Boolean } ? (bool)token : throw new ArgumentException("Expected a boolean.");

    public static string Text(JToken? token) => token is { Type: JTokenType.String } ? (string)token! : throw new ArgumentException("Expected a string.");

    /// <summary>
    /// A null token or a missing coordinate reaches Float as null and throws; nothing defaults to
    /// 0.
    /// </summary>
    public static Vector2 Vector2(JToken? token) => new(Float(token?["x"]), Float(token?["y"]));

    public static Vector3 Vector3(JToken? token) => new(Float(token?["x"]), Float(token?["y"]), Float(token?["z"]));

    public static Vector4 Vector4(JToken? token) => new(Float(token?["x"]), Float(token?["y"]), Float(token?["z"]), Float(token?["w"]));

    /// <summary>
    /// Alpha is required like the rest, and components are not limited to the range from 0 to 1.
    /// </summary>
    public static Color Color(JToken? token) => new(Float(token?["r"]), Float(token?["g"]), Float(token?["b"]), Float(token?["a"]));

    /// <summary>The place among an operation's own arguments; without a z that is 0.</summary>
    public static Vector3 Place(JObject arguments) => new(
        (float)Host.DynamicMiniGameHostBridge.Required(arguments, "x"), (float)Host.DynamicMiniGameHostBridge.Required(arguments, "y"), (float?)arguments["z"] ?? 0);

    public static object Write(Vector2 value) => new { x = value.X, y = value.Y };

    public static object Write(Vector3 value) => new { x = value.X, y = value.Y, z = value.Z };

    public static object Write(Vector4 value) => new { x = value.X, y = value.Y, z = value.Z, w = value.W };

    public static object Write(Color value) => new { r = value.R, g = value.G, b = value.B, a = value.A };
}
