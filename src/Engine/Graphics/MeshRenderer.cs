namespace Oravine.Engine.Graphics;

/// <summary>Draws a body, with one material for each of its parts.</summary>
public sealed class MeshRenderer : Renderer
{
    private PropertyBlock? _properties;
    private Slot[] _slots = [];

    private struct Slot
    {
        public Material? Material;
        public PropertyBlock? Properties;
        public MeshState State;
        public Color Color;
        public Vector4 Extra;
        public int Version;
    }

    public MeshRenderer() { }

    public MeshRenderer(Mesh mesh, params Material[] materials)
    {
        Mesh = mesh;
        Materials = materials;
    }

    public Mesh? Mesh
    {
        get;
        set
        {
            field = value;
            Forget();
        }
    }

    /// <summary>The materials by slot; shared with other renderers unless they are copies.</summary>
    public IReadOnlyList<Material?> Materials
    {
        get => Array.ConvertAll(_slots, slot => slot.Material);
        set
        {
            Array.Resize(ref _slots, value.Count);
            for (var i = 0; i < value.Count; i++)
                SetMaterial(i, value[i]);
        }
    }

    /// <summary>The first material.</summary>
    public Material? Material
    {
        get => _slots.Length > 0 ? _slots[0].Material : null;
        set
        {
            if (_slots.Length == 0)
                _slots = new Slot[1];
            SetMaterial(0, value);
        }
    }

    /// <summary>Settings that lie over those of all materials.</summary>
    public PropertyBlock Properties => _properties ??= new();

    protected internal override bool IsSolid
    {
        get
        {
            foreach (var slot in _slots)
            {
                if (slot.Material is { IsTransparent: true })
                    return false;
            }

            return true;
        }
    }

    public void SetMaterial(int slot, Material? material)
    {
        _slots[slot].Material = material;
        _slots[slot].Version = 0;
    }

    /// <summary>Settings that lie over those of one material and over <see cref="Properties"/>.</summary>
    public PropertyBlock PropertiesOf(int slot) => _slots[slot].Properties ??= new();

    public override void Draw(Painter painter)
    {
        if (Mesh is not { Indices.Length: > 0 })
            return;
        for (var i = 0; i < _slots.Length; i++)
        {
            ref var slot = ref _slots[i];
            if (slot.Material == null)
                continue;
            var version = 1 + slot.Material.Properties.Version + (_properties?.Version ?? 0) + (slot.Properties?.Version ?? 0);
            if (slot.Version != version)
            {
                slot.Version = version;
                Resolve(i, ref slot, slot.Material);
            }

            painter.Body(slot.State, new MeshInstance(Owner.LocalToWorld, slot.Color, slot.Extra));
        }
    }

    private void Resolve(int index, ref Slot slot, Material material)
    {
        var own = slot.Properties;
        slot.State = new(Mesh!, index, material.Shading, material.IsTransparent,
            Texture("_MainTex", own, material) ?? Graphics.Texture.White, Texture("_ShooterToneMap", own, material));
        var color = Value("_Color", own, material) ?? Value("_ColorA", own, material) ??
                    Value("_Color1", own, material) ?? Vector4.One;
        slot.Color = new(color.X, color.Y, color.Z, color.W);
        slot.Extra = material.Shading switch
        {
            Shading.Ribbon => new(
                Value("_Progress", own, material)?.X ?? 1, Value("_ReverseDirection", own, material)?.X ?? 0,
                Value("_TotalLength", own, material)?.X ?? 1, Value("_TextureOffset", own, material)?.X ?? 0),
            Shading.Outline => Value("_OutlineWidth", own, material) ?? new(0.06f, 0, 0, 0),
            _ => Value("_CellPos", own, material) is { } cell ? cell with { W = 1 } : default,
        };
    }

    private Vector4? Value(string name, PropertyBlock? own, Material material) =>
        own?.Value(name) ?? _properties?.Value(name) ?? material.Properties.Value(name);

    private Texture? Texture(string name, PropertyBlock? own, Material material) =>
        own?.Texture(name) ?? _properties?.Texture(name) ?? material.Properties.Texture(name);

    private void Forget()
    {
        for (var i = 0; i < _slots.Length; i++)
            _slots[i].Version = 0;
    }
}
