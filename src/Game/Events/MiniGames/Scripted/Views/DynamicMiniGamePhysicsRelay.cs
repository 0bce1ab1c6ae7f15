/*
 * Turns a contact reported by the engine into an event name and raises Received with it and the
 * other object.
 */
using Oravine.Engine.Physics;

namespace Oravine.Game.Events.MiniGames.Scripted.Views;

/// <summary>Names what touches its object.</summary>
public sealed class DynamicMiniGamePhysicsRelay : Component, IContactListener
{
    /// <summary>
    /// These must match the names that OnContact builds from its three flags.
    /// </summary>
    public static readonly IReadOnlySet<string> Events = new HashSet<string>
    {
        "collisionEnter2D", "collisionExit2D", "triggerEnter2D", "triggerExit2D", "collisionEnter", "collisionExit", "triggerEnter", "triggerExit",
    };

    /// <summary>Raised with the event's name and the other object.</summary>
    public event Action<string, SceneObject>? Received;

    /// <summary>
    /// A flat trigger contact that ends gives "triggerExit2D"; a solid one in 3D that begins gives
    /// "collisionEnter".
    /// </summary>
    public void OnContact(SceneObject other, bool isFlat, bool isTrigger, bool begins) =>
        Received?.Invoke($"{(isTrigger ? "trigger" : "collision")}{(begins ? "Enter" : "Exit")}{(isFlat ? "2D" : "")}", other);
}
