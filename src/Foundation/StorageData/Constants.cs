/// <summary>
/// The game's fixed numbers and names in one place. What comes from the tables is copied by <see cref="Init"/> at every start
/// and read-only for everybody else; until then it is zero or empty.
/// </summary>
public static partial class Constants
{
    public const int PLAYER_BORN_ID = 100; // the place on a map where the hero begins
    public const string BATTLE_IK_DIR_KEY = "defaultIKDir";
    public const string BATTLE_POINT_FIRE_KEY = "PointFire";
    public const string BATTLE_POINT_TOP_KEY = "PointTop";
    public const string BATTLE_POINT_MIDDLE_KEY = "PointMiddle";
    public const string BATTLE_POINT_AIM_KEY = "PointAim";
    public const string BATTLE_POINT_BOTTOM_KEY = "PointBottom";
    public const string BATTLE_POINT_FIRE2_KEY = "PointFire2";
    public const string TAG_SEARCH_DROP = "SearchDrop";
    public const string TAG_PLAYER_ROLE = "PlayerRole";
    public const string TAG_SEARCH_POINT = "SearchPoint";
    public const string TAG_HAND_IN = "HandIn";
    public const string TAG_PLAYER_CHECK_FIX_DOOR = "PlayerCheckFixDoor";
    public const string LAYER_DEFAULT = "Default";
    public const string LAYER_ENEMY_NORMAL = "C1";
    public const string LAYER_ENEMY_ELITE = "C2";
    public const string LAYER_ENEMY_BOSS = "C3";
    public const string LAYER_GROUND = "Ground";
    public const string LAYER_GROUND_HOLE = "GroundHole";
    public const string LAYER_BULLET = "Bullet";
    public const string LAYER_PLAYER_ROLE = "PlayerRole";
    public const string LAYER_BLOCK_TO_PLAYER = "BlockToPlayer";
    public const string LAYER_BLOCK_TO_ENEMY = "BlockToEnemy";
    public const string LAYER_COLLIDER_CHECK = "ColliderCheck";
    public const string LAYER_ROOM = "Room";
    public const string LAYER_ROBOT = "Robot";
    public const string LAYER_OPEN_DOOR = "OpenDoor";
    public const int AREA_INDEX_MAIN = 0; // the area of a map whose waves are the battle's own
    public const string DICE_MESSAGE_TITLE = "LuckyTitle";
    public const string DICE_MESSAGE_DESC = "DiceRules";
    public const int BATTLE_MOD_DROP_POOL_INDEX = 999; // stands for a weapon mod where pools or drops are listed
    public const int BATTLE_EXC_PLAN_GOLD_ITEM_ID = 998; // stands in a pool for the next thing to exchange for gold
    public const int BATTLE_EXC_PLAN_PIECE_ITEM_ID = 997; // stands in a pool for the next thing to exchange for weapon pieces
    public const int TUTORIAL_TASK_OPEN_LEVEL = 2;
    public const int TUTORIAL_TASK_OPEN_PLAY_STAGE = 2;
    public const int TUTORIAL_TASK_START_ID = 2001;

    // Groups of layers for queries and for contacts that don't count.
    public static readonly string[] LAYER_GROUP_BLOCK_TO_PLAYER = [LAYER_BLOCK_TO_PLAYER];
    public static readonly string[] LAYER_GROUP_BLOCK_TO_ENEMY = [LAYER_BLOCK_TO_ENEMY];
    public static readonly string[] LAYER_GROUP_GROUND = [LAYER_GROUND, LAYER_GROUND_HOLE];
    public static readonly string[] LAYER_GROUP_ENEMY = [LAYER_ENEMY_NORMAL, LAYER_ENEMY_ELITE, LAYER_ENEMY_BOSS];
    public static readonly string[] LAYER_GROUP_PLAYER = [LAYER_PLAYER_ROLE, LAYER_ROBOT, LAYER_BLOCK_TO_ENEMY];
    public static readonly string[] LAYER_GROUP_DOOR_OPEN_CHECK = [LAYER_PLAYER_ROLE, LAYER_ROBOT, LAYER_OPEN_DOOR];
    public static readonly string[] LAYER_GROUP_COLLIDER_EXCLUDE_CHAR = ["OB", LAYER_DEFAULT, LAYER_BULLET, LAYER_COLLIDER_CHECK, LAYER_ROOM, LAYER_OPEN_DOOR];
    public static readonly string[] LAYER_GROUP_COLLIDER_EXCLUDE_PLAYER_ROLE =
    [
        LAYER_ENEMY_NORMAL, LAYER_ENEMY_ELITE, LAYER_ENEMY_BOSS, LAYER_BLOCK_TO_ENEMY, LAYER_ROBOT, LAYER_PLAYER_ROLE, LAYER_OPEN_DOOR,
    ];
    public static readonly string[] LAYER_GROUP_COLLIDER_EXCLUDE_ROBOT =
    [
        LAYER_BLOCK_TO_ENEMY, LAYER_PLAYER_ROLE, LAYER_BLOCK_TO_PLAYER, LAYER_ROBOT, LAYER_GROUND_HOLE, LAYER_OPEN_DOOR, LAYER_GROUND,
    ];
    public static readonly string[] LAYER_GROUP_COLLIDER_EXCLUDE_ENEMY =
    [
        LAYER_BLOCK_TO_PLAYER, LAYER_ROBOT, LAYER_ENEMY_NORMAL, LAYER_ENEMY_ELITE, LAYER_ENEMY_BOSS, LAYER_OPEN_DOOR,
    ];
    public static readonly string[] LAYER_GROUP_RIGIDBODY_EXCLUDE_ENEMY =
    [
        LAYER_DEFAULT, LAYER_BULLET, LAYER_ROBOT, LAYER_ENEMY_NORMAL, LAYER_ENEMY_ELITE, LAYER_ENEMY_BOSS, LAYER_OPEN_DOOR,
    ];
    public static readonly string[] LAYER_GROUP_RIGIDBODY_EXCLUDE_ENEMY_FLY = [LAYER_GROUND, LAYER_GROUND_HOLE, LAYER_BLOCK_TO_ENEMY, LAYER_OPEN_DOOR];

    public static readonly Dictionary<EQuality, string> BATTLE_GRID_QUALITY_BG =
        Enumerable.Range(1, 7).ToDictionary(quality => (EQuality)quality, quality => $"Assets/Bundles/Texture/UI/Battle/Result/ui_battle_grid_quality{quality}.png");

    public static readonly Dictionary<ESeriesType, string> SERIES_TYPE_ICON_DIC =
        ((ESeriesType[])[ESeriesType.PHY, ESeriesType.FIR, ESeriesType.ICE, ESeriesType.TOX, ESeriesType.ELE, ESeriesType.NRG])
        .ToDictionary(series => series, series => $"Assets/Bundles/Texture/Icon/SeriesType/SeriesType{series}.png");

    public const string EquipIconFormat = "Assets/Bundles/Texture/Icon/Equip/{0}.png";
    public const int WEAPON_SUPPLY_DEFAULT_GROUP_ID = 0;
    public const int WEAPON_SUPPLY_DURATION = 7; // days
    public const int WEAPON_SUPPLY_CD = 1; // days until the next one

    /// <summary>The quality below which quick merging takes a piece.</summary>
    public const EQuality AutoMergeEquipQuality = EQuality.Quality4;

    /// <summary>The level within that quality below which quick merging takes a piece.</summary>
    public const int AutoMergeEquipQaulityLv = 0;

    /// <summary>The chances with which the first draws from an equipment box give a part of which the player has nothing.</summary>
    public static readonly float[] STORE_EQUIP_NO_PART_RATIOS = [1, 0.2f, 1, 0.2f, 0.5f, 1, 0.4f, 0.3f];

    // By quality, from the quality table.
    public static readonly Dictionary<EQuality, string?> QUALITY_BG_DIC = [];
    public static readonly Dictionary<EQuality, int> STONE_QUALITY_MERGE_COUNT = [];
    public static readonly Dictionary<EQuality, string?> QUALITY_GET_STONE_EFF_DIC = [];
    public static readonly Dictionary<EQuality, string?> QUALITY_STONE_EFF_DIC = [];
    public static readonly Dictionary<EQuality, string?> QUALITY_MONEY_EFF_DIC = [];
    public static readonly Dictionary<EQuality, string?> QUALITY_DICE_BG_DIC = [];
}
