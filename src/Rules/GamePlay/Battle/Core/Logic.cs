/*
 * Turns names into battle objects through one dictionary for each family of classes, filled by a
 * single scan of the assembly. InitializeAsync runs that scan on a pool thread, but every Create
 * method also calls Initialize first, so nothing has to wait for the task. Whoever comes while a
 * scan is running blocks on the lock until the maps are there. After that they are only read,
 * without the lock.
 */
using System.Reflection;
using ConfigData;
using Task = System.Threading.Tasks.Task;

namespace GamePlay.Battle;

/// <summary>
/// Makes the battle's objects by the class names that the tables hold. The classes are found once, by their markers: in the
/// background while the game starts, or by the first call that needs them.
/// </summary>
public static class Logic
{
    static readonly Lock _initLock = new();
    /// <summary>
    /// Volatile, because it is read outside the lock: a thread that sees true also sees the maps
    /// that were stored before it.
    /// </summary>
    static volatile bool _isInitialized;
    /// <summary>
    /// Keeps a second background scan from starting. It falls back to false even after a failure,
    /// so a later call may try again.
    /// </summary>
    static volatile bool _isInitializing;

    /// <summary>
    /// Replaced as a whole by the scan and not filled in place, as are the maps below.
    /// </summary>
    static Dictionary<string, Type> _skillNameMap = [];
    static Dictionary<string, Type> _bulletNameMap = [];
    static Dictionary<string, Type> _buffNameMap = [];
    static Dictionary<string, Type> _bombNameMap = [];
    static Dictionary<string, Type> _trapNameMap = [];
    static Dictionary<string, Type> _effectNameMap = [];
    static Dictionary<string, Type> _gemEffectNameMap = [];
    static Dictionary<string, Type> _summonerNameMap = [];
    static Dictionary<string, Type> _charNameMap = [];

    /// <summary>Looks for the classes in the background, unless that has begun.</summary>
    public static Task InitializeAsync()
    {
        // A finished task here only means that no new scan is started; one begun earlier may still
        // be running.
        if (_isInitialized || _isInitializing) return Task.CompletedTask;
        lock (_initLock)
        {
            // Two callers may both get past the first check; only one of them may claim the scan.
            if (_isInitialized || _isInitializing) return Task.CompletedTask;
            _isInitializing = true;
        }
        BootTimer.Mark("Logic.InitializeAsync (background scan) start");
        return Task.Run(static () =>
        {
            // A failed scan is logged and leaves _isInitialized false, so the next Create call
            // scans again on its own thread.
            try { Initialize(); }
            catch (Exception exception) { DLog.LogError($"Logic.InitializeAsync background scan failed: {exception}"); }
            finally { _isInitializing = false; }
        });
    }

    public static void Initialize()
    {
        if (_isInitialized) return;
        lock (_initLock)
        {
            // Whoever waited for the lock finds the work done and must not repeat it.
            if (_isInitialized) return;
            Type[] types = typeof(Logic).Assembly.GetTypes();
            _skillNameMap = BuildNameMap<SkillObj, SkillAttribute>(types, static tag => tag.SkillName);
            _bulletNameMap = BuildNameMap<BulletState, BulletAttribute>(types, static tag => tag.BulletName);
            _buffNameMap = BuildNameMap<BuffObj, BuffAttribute>(types, static tag => tag.BuffName);
            _bombNameMap = BuildNameMap<BombObj, BombAttribute>(types, static tag => tag.BombName);
            _trapNameMap = BuildNameMap<TrapObj, TrapAttribute>(types, static tag => tag.TrapName);
            _effectNameMap = BuildNameMap<BaseEffect, EffectAttribute>(types, static tag => tag.EffectName);
            _gemEffectNameMap = BuildNameMap<GemEffect, GemEffectAttribute>(types, static tag => tag.EffectName);
            _summonerNameMap = BuildNameMap<SummonerState, SummonerAttribute>(types, static tag => tag.SummonerName);
            _charNameMap = BuildNameMap<CharState, CharAttribute>(types, static tag => tag.CharName);
            // Has to come after the last map: set earlier, it would let other threads look into
            // empty ones.
            _isInitialized = true;
            BootTimer.Mark("Logic.InitializeAsync (background scan) done");
        }
    }

    /// <summary>
    /// A null or unknown name gives a plain object of the base class, without a log entry.
    /// </summary>
    public static SkillObj CreateSkill(string? skillName) => Create<SkillObj>(ref _skillNameMap, skillName) ?? new();
    public static BulletState CreateBullet(string? bulletName) => Create<BulletState>(ref _bulletNameMap, bulletName) ?? new();
    public static BombObj CreateBomb(string? bombName) => Create<BombObj>(ref _bombNameMap, bombName) ?? new();
    public static TrapObj CreateTrap(string? trapName) => Create<TrapObj>(ref _trapNameMap, trapName) ?? new();
    public static BaseEffect CreateEffect(string? effectName) => Create<BaseEffect>(ref _effectNameMap, effectName) ?? new ErrorEffect();
    public static SummonerState CreateSummoner(string? summonerName) => Create<SummonerState>(ref _summonerNameMap, summonerName) ?? new();

    /// <summary>
    /// A marked buff class needs a public constructor that takes these four values in this order;
    /// the plain BuffObj takes the same ones.
    /// </summary>
    public static BuffObj CreateBuff(string? buffName, UnitState caster, UnitState carrier, SkillObj? skill, BuffTemplate.Data buffModel)
    {
        Initialize();
        return buffName != null && _buffNameMap.TryGetValue(buffName, out Type? type)
            ? (BuffObj)Activator.CreateInstance(type, caster, carrier, skill, buffModel)!
            : new(caster, carrier, skill, buffModel);
    }

    /// <summary>Null when no class has the name.</summary>
    public static GemEffect? CreateGemEffect(string? effectName) => Create<GemEffect>(ref _gemEffectNameMap, effectName);

    /// <summary>Null when no class has the name.</summary>
    public static CharState? CreateChar(string? charName)
    {
        CharState? unit = Create<CharState>(ref _charNameMap, charName);
        if (unit == null) DLog.LogError($"CreateChar failed  [{charName}]");
        return unit;
    }

    /// <summary>Takes the map by reference: until the scan is done it is an empty one.</summary>
    static T? Create<T>(ref Dictionary<string, Type> map, string? name) where T : class
    {
        // Must run before the map is read: it puts a new dictionary into the field that the
        // reference points to.
        Initialize();
        // The class needs a public constructor without parameters, or CreateInstance throws.
        return name != null && map.TryGetValue(name, out Type? type) ? (T)Activator.CreateInstance(type)! : null;
    }

    /// <summary>The classes of a family that carry a name of their own; one on a parent doesn't count.</summary>
    static Dictionary<string, Type> BuildNameMap<TFamily, TTag>(Type[] allTypes, Func<TTag, string?> getName) where TTag : Attribute
    {
        Dictionary<string, Type> map = new(StringComparer.Ordinal);
        foreach (Type type in allTypes)
        {
            // The family's own base class is left out too, since IsSubclassOf is false for the
            // type itself.
            if (type.IsAbstract || !type.IsSubclassOf(typeof(TFamily))) continue;
            // When two classes carry the same name, the later one in the scan replaces the
            // earlier. Empty names are skipped.
            if (type.GetCustomAttribute<TTag>(false) is { } tag && getName(tag) is { Length: > 0 } name) map[name] = type;
        }
        return map;
    }
}
