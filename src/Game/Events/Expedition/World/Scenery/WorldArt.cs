namespace Oravine.Game.Events.Expedition.World.Scenery;

/// <summary>
/// All drawings of the expedition's world in one sheet. It is painted when something of it is first shown, and goes when
/// nothing is shown any more.
/// </summary>
internal static class WorldArt
{
    /// <summary>How many units of a drawing make one of the world.</summary>
    public const float UnitsPerWorldUnit = 100;

    // A little sharper than the usual zoom needs.
    private const float Sharpness = 1.25f;

    // The art of islands and trees is shown elsewhere.
    private static readonly string[] LeftOut = ["island-", "sea", "tree-of-life"];

    private static Task<PictureSheet>? _sheet;
    private static int _users;

    static WorldArt() => Stage.Closed += () => (_sheet, _users) = (null, 0);

    public static Task<PictureSheet> Use()
    {
        _users++;
        return _sheet ??= PictureSheet.Load("expedition", FindDrawings(), Sharpness * Display.Scale, UnitsPerWorldUnit);
    }

    public static void Release()
    {
        if (--_users > 0 || _sheet is not { } sheet)
            return;
        _sheet = null;
        Dispose(sheet).Forget("Expedition");
    }

    private static async Task Dispose(Task<PictureSheet> sheet) => (await sheet).Dispose();

    private static List<string> FindDrawings() =>
    [
        .. ((string[])["world", "explorer"]).SelectMany(folder => Directory.GetFiles(ContentFolder.File($"art/{folder}"), "*.svg")
            .Select(Path.GetFileNameWithoutExtension).Where(name => !LeftOut.Any(name!.StartsWith)).Order(StringComparer.Ordinal).Select(name => $"{folder}/{name}")),
    ];
}

/// <summary>Shows a drawing of the world, standing on its object. What is nearer to the player covers what is behind.</summary>
public sealed class WorldPicture : Component
{
    private readonly SpriteRenderer _renderer;
    private string _drawing;

    private WorldPicture(string drawing, SpriteRenderer renderer) => (_drawing, _renderer) = (drawing, renderer);

    /// <summary>The drawing's name in the art folder.</summary>
    public string Drawing
    {
        get => _drawing;
        set
        {
            _drawing = value;
            if (IsLive)
                Show().Forget("Expedition");
        }
    }

    public SpriteRenderer Renderer => _renderer;

    public static SceneObject Make(string drawing, int order = 0, string? name = null)
    {
        var renderer = new SpriteRenderer { Order = order };
        return new(name ?? drawing[(drawing.LastIndexOf('/') + 1)..]) { renderer, new WorldPicture(drawing, renderer) };
    }

    protected override void OnCreate() => Show().Forget("Expedition");

    protected override void OnDestroy() => WorldArt.Release();

    private async Task Show()
    {
        // Each call for the sheet is given back when the picture goes.
        var sheet = WorldArt.Use();
        if (_renderer.Sprite != null)
            WorldArt.Release();
        var found = (await sheet).Find(_drawing);
        if (found == null)
            Log.Error($"There is no drawing '{_drawing}' for the world", "Expedition");
        _renderer.Sprite = found ?? _renderer.Sprite;
    }
}

/// <summary>Has everything below its object drawn in the order in which it stands: what is farther up lies behind.</summary>
public sealed class DepthOrder : Component, ILateUpdate
{
    /// <summary>Of the ground, below everything that stands.</summary>
    public const int Ground = -30_000;

    /// <summary>Of what lies flat on it.</summary>
    public const int OnGround = -29_000;

    /// <summary>Of fog and what else hangs over the world.</summary>
    public const int Above = 100;

    private const float StepsPerUnit = 100;

    private IReadOnlyList<Renderer>? _renderers;
    private int _order = int.MaxValue;

    /// <summary>Looks again each frame, for what moves.</summary>
    public bool Moves { get; init; }

    public static int At(float y) => (int)MathF.Round(-y * StepsPerUnit);

    public void LateUpdate()
    {
        if (Moves)
            Sort();
    }

    protected override void OnEnable() => Sort();

    private void Sort()
    {
        var order = At(Owner.WorldPosition.Y);
        if (order == _order)
            return;
        _order = order;
        foreach (var renderer in _renderers ??= Owner.GetAllBelow<Renderer>(inactive: true))
            renderer.Order = order;
    }
}
