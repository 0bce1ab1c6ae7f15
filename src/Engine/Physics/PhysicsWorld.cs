/*
 * Keeps the lists of bodies and colliders, answers rays and runs the simulation in fixed steps.
 * The first entry added creates a scene object whose Pulse calls Step. Each step moves the bodies,
 * takes a snapshot of the colliders' solids, lets every pair meet, and only then tells listeners
 * which contacts began or ended. Meet records a contact and leaves pushing apart and bouncing to
 * Part. The state is static and shared, and is emptied when the stage closes.
 */
using System.Runtime.InteropServices;
using Oravine.Engine.Scenes;

namespace Oravine.Engine.Physics;

/// <summary>What a ray has met.</summary>
public readonly record struct PhysicsHit(Collider Collider, float Distance, Vector3 Point, Vector3 Normal);

/// <summary>
/// The two simple worlds, the flat and the deep one: bodies fall, bounce off each other and tell what they touch. Blows
/// don't make them turn. Nothing runs while there is no collider and no body.
/// </summary>
public static class PhysicsWorld
{
    /// <summary>Rays pass what lies in this layer unless they ask for it.</summary>
    public const int IgnoredLayer = 2;

    private static readonly List<Body> Bodies = [];
    private static readonly List<Collider> Colliders = [];
    private static readonly List<Placed> Solids = [];
    /// <summary>
    /// Pairs in contact now and in the step before, each with whether a trigger was involved. A key
    /// follows the order in Colliders, which removal doesn't disturb, so a lasting contact keeps
    /// its key.
    /// </summary>
    private static Dictionary<(Collider, Collider), bool> _touching = [], _touched = [];
    private static SceneObject? _pulse;

    // A collider as it stands in the present step.
    private record struct Placed(Collider Collider, Body? Body, Solid Solid);

    /// <summary>
    /// _touched needs no clearing here: the next step swaps the two dictionaries and empties that
    /// one before use.
    /// </summary>
    static PhysicsWorld() => Stage.Closed += () =>
    {
        Bodies.Clear();
        Colliders.Clear();
        _touching.Clear();
        _pulse = null;
        Gravity = DefaultGravity;
    };

    /// <summary>
    /// Must stay above Gravity: static initialisers run in textual order, and Gravity would
    /// otherwise start as zero.
    /// </summary>
    private static readonly Vector3 DefaultGravity = new(0, -9.81f, 0);

    /// <summary>Units a second, each second.</summary>
    public static Vector3 Gravity { get; set; } = DefaultGravity;

    /// <summary>What a ray meets, nearest first.</summary>
    /// <param name="layers">A bit for each layer that counts.</param>
    /// <param name="isFull">Whether there may have been more.</param>
    public static IReadOnlyList<PhysicsHit> Raycast(Vector3 origin, Vector3 direction, float distance, int layers, bool isFlat, int most, out bool isFull)
    {
        // Contacts needs length one, and only then is hit.Distance in world units.
        direction = Vector3.Normalize(direction);
        var hits = new List<PhysicsHit>();
        foreach (var collider in Colliders)
        {
            // The shift binds before the &, so layer 2 is tested as bit 4. IgnoredLayer gets no
            // special treatment here; the mask alone decides.
            if (collider.IsFlat == isFlat && (layers & 1 << collider.Layer) != 0 &&
                Contacts.Enter(collider.Solid, origin, direction, isFlat) is { } hit && hit.Distance <= distance)
                hits.Add(new(collider, hit.Distance, origin + direction * hit.Distance, hit.Normal));
        }

        // Also true when exactly as many were met as asked for.
        isFull = hits.Count >= most;
        return [.. hits.OrderBy(hit => hit.Distance).Take(most)];
    }

    internal static void Add(Body body) => Enter(Bodies, body);

    internal static void Remove(Body body) => Bodies.Remove(body);

    internal static void Add(Collider collider) => Enter(Colliders, collider);

    internal static void Remove(Collider collider) => Colliders.Remove(collider);

    /// <summary>
    /// Duplicates aren't refused: a body entered twice would move twice a step. The pulse is made
    /// anew if the former one was destroyed or the stage has closed, and it hangs under the
    /// persistent scene so that loading another scene doesn't end the simulation.
    /// </summary>
    private static void Enter<T>(List<T> list, T entry)
    {
        list.Add(entry);
        if (_pulse.Exists())
            return;
        _pulse = new("Physics") { Content = [new Pulse()] };
        Stage.Scenes.KeepAcrossScenes(_pulse);
    }

    private static void Step(float seconds)
    {
        for (var i = 0; i < Bodies.Count; i++)
            Bodies[i].Move(seconds, Gravity);
        (_touched, _touching) = (_touching, _touched);
        // After the swap this holds the contacts of two steps ago; the last step's are now in
        // _touched.
        _touching.Clear();
        Solids.Clear();
        foreach (var collider in Colliders)
            Solids.Add(new(collider, collider.Body, collider.Solid));
        // The span gives references into the list itself, so a solid that Meet refreshes is seen
        // by later pairs. Solids must not grow or shrink while it is in use.
        var solids = CollectionsMarshal.AsSpan(Solids);
        for (var i = 0; i < solids.Length; i++)
        {
            for (var j = i + 1; j < solids.Length; j++)
                Meet(ref solids[i], ref solids[j]);
        }

        // Whoever hears of it may take colliders away.
        foreach (var (pair, isTrigger) in _touching.Where(pair => !_touched.ContainsKey(pair.Key)).ToList())
            Tell(pair, isTrigger, begins: true);
        // A collider that was removed while touching ends up here too, since it met nobody in this
        // step.
        foreach (var (pair, isTrigger) in _touched.Where(pair => !_touching.ContainsKey(pair.Key)).ToList())
            Tell(pair, isTrigger, begins: false);
    }

    private static void Meet(ref Placed a, ref Placed b)
    {
        var (first, second) = (a.Body, b.Body);
        // Equal bodies rule out two colliders of one body, and also two without a body, as null
        // equals null.
        if (first == second || a.Collider.IsFlat != b.Collider.IsFlat || first is { IsSimulated: false } || second is { IsSimulated: false } ||
            Contacts.Find(a.Solid, b.Solid, a.Collider.IsFlat) is not { } contact)
            return;
        var isTrigger = a.Collider.IsTrigger || b.Collider.IsTrigger;
        _touching[(a.Collider, b.Collider)] = isTrigger;
        // No body counts as a share of 0, like a thing that can't be moved. If neither can move,
        // the contact is still recorded and told, but nothing is pushed.
        var (light, heavy) = (first?.InverseMass ?? 0, second?.InverseMass ?? 0);
        if (isTrigger || light + heavy <= 0)
            return;
        // Part moves the owners, so both solids are read again afterwards.
        Part(first, second, light, heavy, contact);
        (a.Solid, b.Solid) = (a.Collider.Solid, b.Collider.Solid);
    }

    /// <summary>Moves two bodies out of each other, and turns the speed with which they came.</summary>
    private static void Part(Body? first, Body? second, float firstShare, float secondShare, Contact contact)
    {
        // Each body gives way by its share. Shares 1 and 3 with a depth of 0.4 make a push of 0.1,
        // so they move 0.1 and 0.3. The caller has ruled out a sum of zero.
        var push = contact.Normal * (contact.Depth / (firstShare + secondShare));
        Shift(first, -push * firstShare);
        Shift(second, push * secondShare);

        var speed = (second?.Velocity ?? Vector3.Zero) - (first?.Velocity ?? Vector3.Zero);
        var approach = Vector3.Dot(speed, contact.Normal);
        // They are already parting or only sliding; another blow would add speed.
        if (approach >= 0)
            return;
        var bounce = MathF.Max(first?.Bounce ?? 0, second?.Bounce ?? 0);
        var friction = MathF.Max(first?.Friction ?? 0, second?.Friction ?? 0);
        var sideways = speed - contact.Normal * approach;
        // An approach of -10 with a bounce of 0.5 changes the relative speed by 15, to +5.
        // Friction is capped at 1, so it can stop the sideways speed but not reverse it.
        var blow = (contact.Normal * (-(1 + bounce) * approach) - sideways * MathF.Min(friction, 1)) / (firstShare + secondShare);
        // A share above zero means that the body exists, since a missing one has share 0.
        if (firstShare > 0)
            first!.Velocity -= blow * firstShare;
        if (secondShare > 0)
            second!.Velocity += blow * secondShare;
    }

    private static void Shift(Body? body, Vector3 way)
    {
        if (body != null && way != Vector3.Zero)
            body.Owner.WorldPosition += way;
    }

    private static void Tell((Collider A, Collider B) pair, bool isTrigger, bool begins)
    {
        if (!pair.A.HasOwner || !pair.B.HasOwner)
            return;
        Tell(pair.A, pair.B, isTrigger, begins);
        Tell(pair.B, pair.A, isTrigger, begins);
    }

    private static void Tell(Collider hearing, Collider other, bool isTrigger, bool begins)
    {
        // A collider may sit on another object than its body; both places hear of the contact, and
        // a shared one only once.
        var places = hearing.Body is { } body && body.Owner != hearing.Owner ? new[] { hearing.Owner, body.Owner } : [hearing.Owner];
        // The list is complete before the first call, because a listener may add or remove
        // components while GetAll would still be walking through them.
        foreach (var listener in places.SelectMany(place => place.GetAll<IContactListener>()).ToList())
            Stage.Guard((listener, other, isTrigger, begins), static told => told.listener.OnContact(told.other.Owner, told.other.IsFlat, told.isTrigger, told.begins));
    }

    private sealed class Pulse : Component, IFixedUpdate
    {
        public void FixedUpdate()
        {
            // Bodies alone are reason enough for a step: they move even without a collider.
            if (Colliders.Count > 0 || Bodies.Count > 0)
                Step(Stage.Clock.FixedDelta);
        }
    }
}
