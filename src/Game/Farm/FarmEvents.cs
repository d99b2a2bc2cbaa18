namespace Varnholt;

// ---------- plots

struct ProducerUnlockEvent { public Producer data; }
/// <summary>A plot is being built, or its building goes on after a load.</summary>
struct ProducerStartAvailableEvent { public Producer data; }
struct ProducerFinishAvailableEvent { public Producer data; }
/// <summary>A plot was planted.</summary>
struct ProducerManualAvailableEvent { public Producer data; }
/// <summary>The level has risen; stars have not been counted yet.</summary>
struct ProducerLevelUpEvent { public Producer data; }
struct ProducerStarEvent { public Producer data; }
struct ProducerResetEvent { public Producer data; }

/// <summary>Water has come. Who shows it lets the plant grow when the bar is full, so publishers wait.</summary>
struct ProducerAddWater { public Producer data; }
struct ProducerPlantLevelUp { public Producer data; }
struct ProducerBeHarvest
{
    public Producer data;
    /// <summary>0 fruits, 1 a weed, 2 a weed in flower.</summary>
    public int type;
    /// <summary>How many fruits; means nothing for weeds.</summary>
    public int count;
}
struct ProducerGenWeed { public Producer data; }
struct ProducerDead { public Producer data; }
struct ProducerDeadAddWater { public Producer data; }
struct ProducerDeadFinish { public Producer data; }

/// <summary>The first plot of a line waits to be planted.</summary>
struct UnlockFirstProducer { public Producer data; }

// ---------- lines

struct ProductionLineUnlockEvent { public ProductionLine data; }
struct ProductionLineAvailableFinishEvent { public ProductionLine data; }
/// <summary>The player has taken a finished line into use.</summary>
struct ProductionLineManuelAvailableEvent { public ProductionLine data; }
struct ProductionLineItemChangeEvent { public ProductionLine data; }
struct ProductionLineSHStart { public ProductionLine data; }
struct ProductionLineSHFinish { public ProductionLine data; }
/// <summary>One more ring of plots has opened.</summary>
struct ProductionLineAddLap { public ProductionLineComponent data; }

// ---------- giant crops

struct BigFruitUnlockEvent { public BigFruit data; }
struct BigFruitAddWater { public BigFruit data; }
struct BigFruitPlantLevelUp { public BigFruit data; }
struct BigFruitBeHarvest { public BigFruit data; }
struct BigFruitDead { public BigFruit data; }
struct BigFruitDeadAddWater { public BigFruit data; }
struct BigFruitDeadFinish { public BigFruit data; }

// ---------- sprinklers and harvesters

struct SprinkleSliderAddEvent { public SprinkleSliderComponent data; public SprinkleSlider sprinkleSlider; }
struct SprinkleSliderLevelUpEvent { public SprinkleSlider data; }

struct RotaryStickCreateEvent { public RotaryStickComponent stickComponent; public RotaryStick stick; public int index; }
struct RotaryStickRemoveEvent { public RotaryStickComponent stickComponent; public RotaryStick stick; }
struct RotaryStickComponentUnlockEvent { public RotaryStickComponent data; }
/// <summary>Harvest arms can be bought now, or be made longer.</summary>
struct RotaryStickComponentActiveEvent { public RotaryStickComponent data; }
struct RotaryUpgradeSprinkleEvent { public RotaryStickComponent data; }
struct RotaryStickStarEvent { public RotaryStickComponent data; }
struct RotaryUpgradeHarvestEvent { public RotaryStickComponent data; }
struct UpgradeAdStartCoolDown { public RotaryStickComponent data; }
struct UpgradeAdFinishCoolDown { public RotaryStickComponent data; }

// ---------- what touches a plot

/// <summary>A watering device has reached something that can be watered, or leaves it. Both are told by instance id.</summary>
struct MonoTrigger2DSprinkleEvent { public long checkerId, triggerId; public bool enter; }
struct MonoTrigger2DHarvestEvent { public long checkerId, triggerId; public bool enter; }
/// <summary>The fertiliser has passed over it.</summary>
struct MonoTrigger2DFertilizeEvent { public long checkerId; }

// ---------- regions and plow

struct RegionUnlockEvent { public RegionComponent data; }
struct CultivatorsUnlockEvent { public CultivatorsComponent data; }
struct CultivatorsStartEvent { public CultivatorsComponent data; }
struct CultivatorsFinishEvent { public CultivatorsComponent data; }
