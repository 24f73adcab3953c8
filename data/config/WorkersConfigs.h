#pragma once
#include "data/config/DialogueData.h"

/// Configuration of workers, by their keys ("Mill_Support"), and of amulets, by their buildings' names.
namespace Tallow {

struct WorkerPrice {
    int TemporalPrice = 0, IternalPrice = 0; // gold for a time, and for good
};
BOOST_DESCRIBE_STRUCT(WorkerPrice, (), (TemporalPrice, IternalPrice))

using WorkerPricesConfig = OrderedMap<std::string, WorkerPrice>;

/// How many seconds a worker stays.
struct WorkerTimesData {
    OrderedMap<std::string, int> Times, FreeTimes; // hired, and the first time, which is free
};
BOOST_DESCRIBE_STRUCT(WorkerTimesData, (), (Times, FreeTimes))

struct WorkerTextsData {
    OrderedMap<std::string, std::vector<std::string>> AppearTexts;
    OrderedMap<std::string, std::vector<DialogueData>> StartWorkingTexts, WaitingTexts;
};
BOOST_DESCRIBE_STRUCT(WorkerTextsData, (), (AppearTexts, StartWorkingTexts, WaitingTexts))

/// By level, for players of an older version: "Building/openWorkerStep/startWindowStep".
using WorkerTutorialsConfig = OrderedMap<std::string, std::string>;

struct AmuletTextData {
    std::string Description;
    std::vector<DialogueData> IntroDatas, ActivatedDatas;
};
BOOST_DESCRIBE_STRUCT(AmuletTextData, (), (Description, IntroDatas, ActivatedDatas))

using AmuletTextsConfig = OrderedMap<std::string, AmuletTextData>;

struct AmuletPriceData {
    int IternalPrice = 0;
};
BOOST_DESCRIBE_STRUCT(AmuletPriceData, (), (IternalPrice))

using AmuletPricesConfig = OrderedMap<std::string, AmuletPriceData>;

} // namespace Tallow
